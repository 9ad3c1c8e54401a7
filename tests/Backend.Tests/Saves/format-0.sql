-- A database of version 0.1.0, with a player in Clock Row whose token is OLDHAND. Every later version must open it.
PRAGMA user_version = 1;
BEGIN TRANSACTION;
CREATE TABLE accounts (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    language TEXT NOT NULL,
    email TEXT UNIQUE,
    password TEXT,
    heartbeat INTEGER NOT NULL DEFAULT 0
) STRICT;
INSERT INTO "accounts" VALUES(1,'EN',NULL,NULL,0);
CREATE TABLE players (
    account INTEGER PRIMARY KEY REFERENCES accounts ON DELETE CASCADE,
    state TEXT NOT NULL
) STRICT;
INSERT INTO "players" VALUES(1,'{"Id":1,"JoinedAt":1800000000,"Language":"en","Name":"Old Hand","Serial":119,"Revision":92,"Holdings":{"idle_generator.moth_jar":{"Quantity":0,"Level":1,"EquippedCostume":0},
"idle_generator.kettle_lamp":{"Quantity":0,"Level":1,"EquippedCostume":0},
"idle_generator.net_loom":{"Quantity":0,"Level":1,"EquippedCostume":0},
"idle_generator.tide_wheel":{"Quantity":0,"Level":1,"EquippedCostume":0},
"agent.wick":{"Quantity":8,"Level":1,"EquippedCostume":0},
"currency.soft_currency":{"Quantity":835,"Level":0,"EquippedCostume":0},
"agent.varrow":{"Quantity":8,"Level":1,"EquippedCostume":0},
"agent.odo":{"Quantity":11,"Level":1,"EquippedCostume":0},
"material.button":{"Quantity":2,"Level":0,"EquippedCostume":0},
"currency.hard_currency":{"Quantity":9,"Level":0,"EquippedCostume":0},
"idle_generator.glow_oven":{"Quantity":0,"Level":1,"EquippedCostume":0},
"idle_generator.crumb_mill":{"Quantity":0,"Level":1,"EquippedCostume":0},
"idle_generator.honey_still":{"Quantity":0,"Level":1,"EquippedCostume":0},
"idle_generator.jam_press":{"Quantity":0,"Level":1,"EquippedCostume":0},
"idle_generator.night_cart":{"Quantity":0,"Level":1,"EquippedCostume":0},
"agent.maple":{"Quantity":24,"Level":1,"EquippedCostume":0},
"agent.tansy":{"Quantity":8,"Level":1,"EquippedCostume":0},
"agent.sable":{"Quantity":3,"Level":1,"EquippedCostume":0},
"material.ribbon":{"Quantity":1,"Level":0,"EquippedCostume":0},
"idle_generator.pendulum":{"Quantity":0,"Level":1,"EquippedCostume":0},
"idle_generator.spring_winder":{"Quantity":0,"Level":1,"EquippedCostume":0},
"idle_generator.cuckoo_choir":{"Quantity":0,"Level":1,"EquippedCostume":0},
"idle_generator.gear_garden":{"Quantity":0,"Level":1,"EquippedCostume":0},
"idle_generator.hourglass_works":{"Quantity":0,"Level":1,"EquippedCostume":0},
"idle_generator.noon_cannon":{"Quantity":0,"Level":1,"EquippedCostume":0},
"agent.pim":{"Quantity":11,"Level":1,"EquippedCostume":0},
"agent.zinnow":{"Quantity":0,"Level":1,"EquippedCostume":0}},
"Operations":[{"Id":4294967297,"Definition":"idle_content.long_dusk","StageIndex":2,"IsRerun":false,"HighestCompleted":2,"Balance":2093029,"Earned":207267567600,"Unboosted":4047600,"BoostEndsAt":null,"DirectAdReadyAt":0,"FloatingAd":{"Id":4294967305,"AgentId":0,"ReadyAt":1800000300},
"Generators":[{"Id":4294967393,"Room":"idle_generator_balance.clock_row.pendulum","Units":36,"IsAutomated":true,"MilestonesReached":3,"PendingRewards":0,"LastCollectedAt":1800040002},
{"Id":4294967394,"Room":"idle_generator_balance.clock_row.spring_winder","Units":18,"IsAutomated":true,"MilestonesReached":2,"PendingRewards":2,"LastCollectedAt":1800040002},
{"Id":4294967395,"Room":"idle_generator_balance.clock_row.cuckoo_choir","Units":0,"IsAutomated":false,"MilestonesReached":0,"PendingRewards":0,"LastCollectedAt":null},
{"Id":4294967396,"Room":"idle_generator_balance.clock_row.gear_garden","Units":0,"IsAutomated":false,"MilestonesReached":0,"PendingRewards":0,"LastCollectedAt":null},
{"Id":4294967397,"Room":"idle_generator_balance.clock_row.hourglass_works","Units":0,"IsAutomated":false,"MilestonesReached":0,"PendingRewards":0,"LastCollectedAt":null},
{"Id":4294967398,"Room":"idle_generator_balance.clock_row.noon_cannon","Units":0,"IsAutomated":false,"MilestonesReached":0,"PendingRewards":0,"LastCollectedAt":null}],
"Goals":[{"Id":4294967399,"Slot":0,"Index":3,"Definition":"idle_goal.clock_row.1.4","Progress":0,"Target":1},
{"Id":4294967400,"Slot":1,"Index":2,"Definition":"idle_goal.clock_row.2.3","Progress":18,"Target":20},
{"Id":4294967401,"Slot":2,"Index":2,"Definition":"idle_goal.clock_row.3.3","Progress":54,"Target":60}]}],
"IdleGrants":[{"Id":4294967415,"OperationId":4294967297,"Amount":2500,"Seconds":null}],
"UnannouncedGifts":[{"Context":"announcements","ContextId":1,"Rewards":[{"Id":4294967414,"ResourceId":259805865,"Quantity":5,"IsNew":false,"IsIdleCurrency":false}]},
{"Context":"gift","ContextId":1,"Rewards":[{"Id":4294967415,"ResourceId":295553464,"Quantity":2500,"IsNew":false,"IsIdleCurrency":true}]}],
"Notices":{"welcome":{"IsRead":true,"IsClaimed":true,"IsDeleted":false}},
"Calendars":{}}');
CREATE TABLE receipts (
    account INTEGER NOT NULL REFERENCES accounts ON DELETE CASCADE,
    request BLOB NOT NULL,
    reply BLOB NOT NULL,
    UNIQUE (account, request)
) STRICT;
CREATE TABLE scores (
    board TEXT NOT NULL,
    account INTEGER NOT NULL REFERENCES accounts ON DELETE CASCADE,
    score REAL NOT NULL,
    PRIMARY KEY (board, account)
) STRICT;
CREATE TABLE secrets (
    digest BLOB NOT NULL,
    kind TEXT NOT NULL,
    account INTEGER NOT NULL REFERENCES accounts ON DELETE CASCADE,
    expires REAL,
    detail TEXT NOT NULL,
    UNIQUE (digest, kind)
) STRICT;
INSERT INTO "secrets" VALUES(X'10365C41A24A0FEB0BD48950CA70C983C8C03FE7600165BCA5A6ECE4DFDA8327','access',1,NULL,'');
CREATE TABLE stats (
    account INTEGER NOT NULL REFERENCES accounts ON DELETE CASCADE,
    scope TEXT NOT NULL,
    key TEXT NOT NULL,
    value TEXT NOT NULL,
    PRIMARY KEY (account, scope, key)
) STRICT;
CREATE INDEX secrets_of_account ON secrets (account, kind);
DELETE FROM "sqlite_sequence";
INSERT INTO "sqlite_sequence" VALUES('accounts',1);
COMMIT;
