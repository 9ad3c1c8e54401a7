namespace Backend.Storage;

/// <summary>The tables. A database knows how many steps it has had, so a change is always a new step at the end.</summary>
internal static class Schema
{
    public static IReadOnlyList<string> Steps { get; } =
    [
        """
        CREATE TABLE accounts (
            id INTEGER PRIMARY KEY AUTOINCREMENT,
            language TEXT NOT NULL,
            email TEXT UNIQUE,
            password TEXT,
            heartbeat INTEGER NOT NULL DEFAULT 0
        ) STRICT;

        CREATE TABLE secrets (
            digest BLOB NOT NULL,
            kind TEXT NOT NULL,
            account INTEGER NOT NULL REFERENCES accounts ON DELETE CASCADE,
            expires REAL,
            detail TEXT NOT NULL,
            UNIQUE (digest, kind)
        ) STRICT;
        CREATE INDEX secrets_of_account ON secrets (account, kind);

        CREATE TABLE stats (
            account INTEGER NOT NULL REFERENCES accounts ON DELETE CASCADE,
            scope TEXT NOT NULL,
            key TEXT NOT NULL,
            value TEXT NOT NULL,
            PRIMARY KEY (account, scope, key)
        ) STRICT;

        CREATE TABLE scores (
            board TEXT NOT NULL,
            account INTEGER NOT NULL REFERENCES accounts ON DELETE CASCADE,
            score REAL NOT NULL,
            PRIMARY KEY (board, account)
        ) STRICT;

        CREATE TABLE players (
            account INTEGER PRIMARY KEY REFERENCES accounts ON DELETE CASCADE,
            state TEXT NOT NULL
        ) STRICT;

        CREATE TABLE receipts (
            account INTEGER NOT NULL REFERENCES accounts ON DELETE CASCADE,
            request BLOB NOT NULL,
            reply BLOB NOT NULL,
            UNIQUE (account, request)
        ) STRICT
        """,
        """
        ALTER TABLE players ADD COLUMN format INTEGER NOT NULL DEFAULT 0;
        ALTER TABLE players ADD COLUMN definitions TEXT NOT NULL DEFAULT ''
        """,
    ];
}
