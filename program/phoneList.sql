-- phoneList.db: the phone models that are installed. The columns are read by position.
CREATE TABLE modelList (
  model TEXT,
  version TEXT,
  productVersion TEXT,
  installTime TEXT,
  usedtimes INTEGER,
  isCurrent INTEGER,  -- 2: the model that the launcher loads, else 1
  lcdSize TEXT,
  size TEXT,
  support TEXT,
  isCommon INTEGER,
  firmwareRequirements TEXT,
  style TEXT
);
INSERT INTO modelList VALUES ('morvane', '@VERSION@', '@VERSION@.0', '2026-12-31 9:0:0', 0, 2, '1920x1080', '@SIZE@',
                              '', 0, 'morvane:无特殊要求', 'Quenlo');
