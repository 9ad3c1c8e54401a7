using System.Text.RegularExpressions;

namespace Backend.Storage;

/// <summary>The tables. A database knows how many steps it has had, so a change is always a new step at the end.</summary>
internal static partial class Schema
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
        """
        CREATE TABLE invitations (
            account INTEGER NOT NULL REFERENCES accounts ON DELETE CASCADE,
            other INTEGER NOT NULL REFERENCES accounts ON DELETE CASCADE,
            PRIMARY KEY (account, other)
        ) STRICT;

        CREATE TABLE blocks (
            account INTEGER NOT NULL REFERENCES accounts ON DELETE CASCADE,
            other INTEGER NOT NULL REFERENCES accounts ON DELETE CASCADE,
            PRIMARY KEY (account, other)
        ) STRICT;

        CREATE TABLE mail (
            id INTEGER PRIMARY KEY AUTOINCREMENT,
            account INTEGER NOT NULL REFERENCES accounts ON DELETE CASCADE,
            definition TEXT NOT NULL,
            sent INTEGER NOT NULL,
            state TEXT NOT NULL DEFAULT 'Unread',
            expires INTEGER,
            accepted INTEGER NOT NULL DEFAULT 0,
            UNIQUE (account, definition)
        ) STRICT;

        CREATE TABLE player_groups (
            id INTEGER PRIMARY KEY AUTOINCREMENT,
            name TEXT NOT NULL UNIQUE COLLATE NOCASE,
            tag TEXT NOT NULL UNIQUE COLLATE NOCASE,
            slogan TEXT NOT NULL DEFAULT '',
            motd TEXT NOT NULL DEFAULT '',
            enrollment INTEGER NOT NULL,
            requirement INTEGER NOT NULL,
            max_size INTEGER NOT NULL,
            created INTEGER NOT NULL
        ) STRICT;

        CREATE TABLE group_members (
            account INTEGER PRIMARY KEY REFERENCES accounts ON DELETE CASCADE,
            group_id INTEGER NOT NULL REFERENCES player_groups ON DELETE CASCADE,
            role INTEGER NOT NULL,
            joined INTEGER NOT NULL
        ) STRICT;
        CREATE INDEX members_of_group ON group_members (group_id);

        CREATE TABLE group_petitions (
            group_id INTEGER NOT NULL REFERENCES player_groups ON DELETE CASCADE,
            account INTEGER NOT NULL REFERENCES accounts ON DELETE CASCADE,
            PRIMARY KEY (group_id, account)
        ) STRICT;

        CREATE TABLE chat_rooms (
            id INTEGER PRIMARY KEY AUTOINCREMENT,
            name TEXT NOT NULL,
            keep_subscribed INTEGER NOT NULL,
            group_id INTEGER UNIQUE REFERENCES player_groups ON DELETE CASCADE
        ) STRICT;
        INSERT INTO chat_rooms VALUES (1, 'general', 1, NULL);

        CREATE TABLE chat_members (
            room INTEGER NOT NULL REFERENCES chat_rooms ON DELETE CASCADE,
            account INTEGER NOT NULL REFERENCES accounts ON DELETE CASCADE,
            PRIMARY KEY (room, account)
        ) STRICT;

        CREATE TABLE chat_messages (
            id INTEGER PRIMARY KEY AUTOINCREMENT,
            room INTEGER NOT NULL REFERENCES chat_rooms ON DELETE CASCADE,
            sender INTEGER NOT NULL REFERENCES accounts ON DELETE CASCADE,
            content TEXT NOT NULL,
            sent INTEGER NOT NULL
        ) STRICT;
        CREATE INDEX messages_of_room ON chat_messages (room)
        """,
        """
        CREATE TABLE race_scores (
            board TEXT NOT NULL,
            account INTEGER NOT NULL REFERENCES accounts ON DELETE CASCADE,
            score REAL NOT NULL,
            rate REAL NOT NULL,
            time REAL NOT NULL,
            entered REAL NOT NULL,
            PRIMARY KEY (board, account)
        ) STRICT, WITHOUT ROWID
        """,
        """
        CREATE TABLE till_sales (
            account INTEGER NOT NULL REFERENCES accounts ON DELETE CASCADE,
            txid INTEGER NOT NULL,
            sku TEXT NOT NULL,
            receipt TEXT NOT NULL,
            granted INTEGER NOT NULL DEFAULT 0,
            confirmed INTEGER NOT NULL DEFAULT 0,
            PRIMARY KEY (account, txid)
        ) STRICT
        """,
        """
        CREATE TABLE noticeboard (
            id INTEGER PRIMARY KEY AUTOINCREMENT,
            account INTEGER NOT NULL REFERENCES accounts ON DELETE CASCADE,
            text TEXT NOT NULL
        ) STRICT
        """,
        """
        ALTER TABLE chat_messages ADD COLUMN censored TEXT NOT NULL DEFAULT '';
        CREATE INDEX rooms_of_player ON chat_members (account)
        """,
        """
        DROP TABLE receipts;
        CREATE TABLE receipts (
            account INTEGER REFERENCES accounts ON DELETE CASCADE,
            request TEXT NOT NULL,
            is_queued INTEGER NOT NULL,
            reply BLOB NOT NULL
        ) STRICT;
        CREATE INDEX receipts_of_account ON receipts (account, request)
        """,
        """
        CREATE TABLE clock (id INTEGER PRIMARY KEY, now REAL NOT NULL, date REAL NOT NULL) STRICT;

        -- When players were last seen; or, if the clock had lost the date by then and showed one from before they joined,
        -- until when it had been right.
        INSERT INTO clock
        SELECT 1, latest, latest FROM (
            SELECT max(iif(
                json_extract(state, '$.Clock.Latest') < json_extract(state, '$.JoinedAt'),
                json_extract(state, '$.Clock.SetBackFrom'),
                json_extract(state, '$.Clock.Latest'))) AS latest
            FROM players
            WHERE json_valid(state))
        WHERE latest IS NOT NULL
        """,
        """
        DELETE FROM receipts WHERE is_queued;
        ALTER TABLE receipts DROP COLUMN is_queued;
        CREATE TABLE last_batches (
            account INTEGER PRIMARY KEY REFERENCES accounts ON DELETE CASCADE,
            request TEXT NOT NULL,
            reply BLOB NOT NULL
        ) STRICT
        """,
        """
        ALTER TABLE receipts ADD COLUMN told TEXT NOT NULL DEFAULT '[]';
        ALTER TABLE last_batches ADD COLUMN told TEXT NOT NULL DEFAULT '[]'
        """,
        """
        ALTER TABLE clock ADD COLUMN boot TEXT;
        ALTER TABLE clock ADD COLUMN uptime REAL
        """,
        """
        ALTER TABLE players ADD COLUMN checksum INTEGER;

        -- Whoever edits a save by hand need not know how to work the checksum out.
        CREATE TRIGGER state_edited AFTER UPDATE OF state ON players WHEN new.checksum IS old.checksum
        BEGIN
            UPDATE players SET checksum = NULL WHERE account = new.account;
        END
        """,
    ];

    [GeneratedRegex(@"(CREATE|DROP) TABLE (\w+)")]
    private static partial Regex TableChange { get; }

    /// <summary>The tables of a database that has had so many steps.</summary>
    public static IEnumerable<string> TablesAfter(int steps) => Steps.Take(steps)
        .SelectMany(step => TableChange.Matches(step))
        .GroupBy(change => change.Groups[2].Value)
        .Where(changes => changes.Last().Groups[1].Value == "CREATE")
        .Select(changes => changes.Key);
}
