<?xml version="1.0" encoding="utf-8"?>
<!--
  The themes that the user has uploaded, from the server's reply. The program reads allPage and dataNum, writes the
  links to other pages into pagelist_no, and gets each click on "delete" with the data of that element.
-->
<xsl:stylesheet version="1.0" xmlns:xsl="http://www.w3.org/1999/XSL/Transform">
  <xsl:output method="html" encoding="utf-8"/>
  <xsl:template match="/">
    <html lang="zh-CN">
      <head>
        <title>我的主题</title>
        <link rel="stylesheet" href="pages.css"/>
      </head>
      <body>
        <div id="meta_id" class="page" allPage="{//info/allPage}">
          <div class="head"><span>主题名称</span><span>上传时间</span><span id="note_head">备注</span></div>
          <div id="themeList" dataNum="{count(//data)}">
            <xsl:for-each select="//data">
              <div class="row">
                <span><xsl:value-of select="themeName"/></span>
                <span class="time"><xsl:value-of select="uploadTime"/></span>
                <span><xsl:value-of select="note"/></span>
                <span class="delete" data-id="{themeId}" data-name="{themeName}">删除</span>
              </div>
            </xsl:for-each>
          </div>
          <xsl:if test="not(//data)"><div class="empty">这里还没有主题</div></xsl:if>
          <div id="pagelist_no" class="links"/>
        </div>
      </body>
    </html>
  </xsl:template>
</xsl:stylesheet>
