using Backend.Definitions;
using Backend.GameServer.Replies;
using Backend.GameServer.Rules;
using Backend.GameServer.State;
using Backend.Http;
using Backend.Platform.Accounts;
using Backend.Platform.Realtime;
using Backend.Storage;

namespace Backend.GameServer;

/// <summary>
/// One transaction's work on one player. Rules change <see cref="Player"/> and nothing else: what the client must be told
/// is found afterwards, by comparing with the player as loaded, so no rule can forget to tell it.
/// </summary>
internal sealed class Turn
{
    private readonly Realm _realm;
    private readonly Transaction _db;

    public Turn(Realm realm, Transaction db, long account)
    {
        _realm = realm;
        _db = db;
        Now = realm.Now;
        if (PlayerStore.Load(db, account) is { } document)
        {
            Player = realm.Players.Parse(document);
            Known = realm.Players.Parse(document);
            Player.Operations.ForEach(this.FitToDefinitions);
            return;
        }

        Player = new Player { Id = account, JoinedAt = Now, Language = Account.Get(db, account).Language.ToLowerInvariant() };
        this.BeginOperation(Catalog.Main);
        if (realm.HeadStart is { } start)
            this.Apply(start);
    }

    public Player Player { get; }

    /// <summary>The player as the client holds it. What is missing here is sent in full; null sends everything.</summary>
    public Player? Known { get; set; }

    public double Now { get; }

    public Catalog Catalog => _realm.Catalog;

    public static void Take(Realm realm, Transaction db, long account, Action<Turn> act)
    {
        var turn = new Turn(realm, db, account);
        act(turn);
        turn.Save();
    }

    /// <summary>For the moment when a player begins to listen.</summary>
    public static void DeliverGifts(Realm realm, long account) => realm.Database.Transact(db =>
    {
        if (PlayerStore.Load(db, account) is not null)
            new Turn(realm, db, account).Save();
    });

    public Operation Operation(long id) => Player.Operations.Find(operation => operation.Id == id)
        ?? throw Refusal.NotFound($"Operation {id} is not one of yours.");

    /// <summary>Dice that depend on the seed and the player's history alone, and so are not disturbed by a restart.</summary>
    public Random NewDice() => new(unchecked(_realm.Options.Seed * 1_000_003 + Player.NewId().GetHashCode()));

    public void RequireCheats()
    {
        if (!_realm.Options.AllowCheats)
            throw Refusal.Forbidden("Cheats are not allowed on this server.");
    }

    public void Save()
    {
        var channel = Channels.PlayerInRealm(Player.Id);
        if (_realm.Realtime.IsHeard(channel))
        {
            foreach (var message in Player.UnannouncedGifts.Select(gift => Changes.Of(gift, this)))
                _db.Committed += () => _realm.Realtime.Publish(channel, "GAME_REWARD.ISSUED", message);
            Player.UnannouncedGifts.Clear();
        }

        _realm.Players.Save(_db, Player);
    }
}
