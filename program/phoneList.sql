-- phoneList.db: the phone models that are installed. The columns are read by position. An existing list keeps its
-- rows; the shipped model is added to it, or gets its new version.
BEGIN;
CREATE TABLE IF NOT EXISTS modelList (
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
INSERT INTO modelList
SELECT 'morvane', '', '', '2026-12-31 9:0:0', 0, 1 + NOT EXISTS (SELECT 1 FROM modelList WHERE isCurrent = 2),
       '1920x1080', '@SIZE@', '', 0, 'morvane:无特殊要求', 'Quenlo'
WHERE NOT EXISTS (SELECT 1 FROM modelList WHERE model = 'morvane');
UPDATE modelList SET version = '@VERSION@', productVersion = '@VERSION@.0'
WHERE model = 'morvane' AND version <> '@VERSION@';
COMMIT;
