#!/bin/sh
# check_theme.sh THEME VERSION WALLPAPER COLOUR NAMES: checks that a phone can read a saved theme, with ordinary tools and
# without our own code. NAMES: a file to store the name of the package, which must never change.
set -eu
theme=$1 version=$2 wallpaper=$3 colour=$4 names=$5
folder=$(mktemp -d)
trap 'rm -rf "$folder"' EXIT

same() {
  [ "$2" = "$3" ] || { echo "$1 is $2, not $3" >&2; exit 1; }
}
unpack() {
  unzip -tqq "$1"
  unzip -q "$1" -d "$2"
}

unpack "$theme" "$folder"
cd "$folder"
same "number of previews" "$(find picture/res -name 'preview_*.png' | wc -l)" 7
cmp "$wallpaper" picture/res/drawable-xxhdpi/wallpaper.png

info() { xmllint --xpath "string($1)" themeInfo.xml; }
media() { xmllint --xpath "string($1)" media.xml; }
same "resolution in themeInfo.xml" "$(info //resolution/@name)" '1920*1080'
same "resolution in media.xml" "$(media //resolution/@name)" 1920x1080
same "version in themeInfo.xml" "$(info //VersionCode)" "$version"
same "version in media.xml" "$(media //@VersionCode)" "$version"
same "package in media.xml" "$(media //@PackageName)" "$(info //PackageName)"

info //PackageName >> "$names"
same "number of names" "$(sort -u "$names" | wc -l)" 1

# Each part of the phone has its own package inside the theme.
mkdir parts
for part in $(xmllint --xpath '//package/@name' themeInfo.xml | sed 's/.*="\(.*\)"/\1/'); do
  unpack "$part" "parts/$part"
done
same "colour in media.xml" "$(media '//icon_text_color/@value')" "$colour"
grep -q "${colour#0x}" parts/com.android.launcher/assets/colors.xml
pngcheck parts/com.android.launcher/res/drawable-xxhdpi/icon_phone.png | grep -q '144x144'
find . -name '*.png' -exec pngcheck -q {} +
