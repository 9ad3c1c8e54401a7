using Backend.Platform.Accounts;
using Backend.Platform.Chat;
using Backend.Platform.Groups;

namespace Backend.GameServer.Users;

/// <summary>Deletes a player's data at their wish: everything, or only what tells who they are.</summary>
internal static class Erasure
{
    /// <summary>Deletes the account. Every table cascades from it, and its id is never given out again.</summary>
    public static void DeleteAccount(GameCall call)
    {
        var (db, account) = (call.Db, call.Account);
        if (Group.Of(db, account) is { } group)
            new Roster(call.Realm, db, group).Remove(account);

        EraseTraces(call);
        db.Execute($"DELETE FROM accounts WHERE id = {account}");
        ChatRoom.RemoveDeserted(db);
        db.Committed += () => call.Realm.Realtime.HangUp(account);
    }

    /// <summary>Makes the player a nameless guest again, who keeps the progress and stays signed in.</summary>
    public static void DeletePersonalInformation(GameCall call)
    {
        var (db, account) = (call.Db, call.Account);
        EraseTraces(call);
        Turn.Raise(feature => feature.ErasePersonalData(call.Turn));
        db.Execute($"UPDATE accounts SET email = NULL, password = NULL WHERE id = {account}");
        db.Execute($"DELETE FROM chat_messages WHERE sender = {account}");

        // Kept replies may quote what the features have erased.
        db.Execute($"DELETE FROM receipts WHERE account = {account}");
        db.Execute($"DELETE FROM last_batches WHERE account = {account}");

        var secrets = new Secrets(db, call.Realm.Now);
        foreach (var kind in (SecretKind[])[SecretKind.External, SecretKind.EmailCode, SecretKind.PasswordCode])
            secrets.Revoke(kind, account);
    }

    /// <summary>
    /// Removes what lies outside the tables: letters, old pages of the log, the database's copy, and what has been set aside.
    /// </summary>
    private static void EraseTraces(GameCall call)
    {
        var account = Account.Get(call.Db, call.Account);
        var tokens = call.Db.Query($"SELECT digest FROM secrets WHERE account = {account.Id}", row => (byte[])row[0]);

        // Before the account itself: if the program is killed in between, the player can ask once more.
        Letters.Erase(call.Realm, account);
        call.Realm.Database.EraseFromSetAside(account.Email, tokens, call.Realm.Options.OnFault);

        call.Db.Committed += call.Realm.Database.EmptyLog;
        call.Db.Committed += call.Realm.Copy.Renew;
    }
}
