using Backend.Definitions;
using Backend.GameServer.Replies;
using Backend.GameServer.Rules;
using Backend.GameServer.Saves;
using Backend.GameServer.State;
using Backend.Http;
using Backend.Platform.Accounts;
using Backend.Platform.Realtime;
using Backend.Storage;

namespace Backend.GameServer;

/// <summary>
/// One transaction's work on one player: it loads the player, rules change it, and it is saved. Rules do not write
/// records. The <see cref="Outbox"/> finds what the client must be told.
/// </summary>
internal sealed class Turn
{
    /// <summary>A client that never acknowledges must not make the save grow for ever.</summary>
    private const int MostUnacknowledgedGifts = 32;

    /// <remarks>An administrator's <paramref name="pretendedTime"/> takes the place of the clock for this turn.</remarks>
    public Turn(Realm realm, Transaction db, long account, double? pretendedTime = null)
    {
        Realm = realm;
        Db = db;
        Now = pretendedTime ?? realm.Now;

        var save = realm.Players.Load(db, account);
        Player = save?.Player ?? new Player
        {
            Id = account,
            JoinedAt = Now,
            LastBatchAt = Now,
            Language = Account.Get(db, account).Language.ToLowerInvariant(),
        };
        if (save is { HasOtherDefinitions: true })
            this.FitToDefinitions();
        if (save is null)
            this.BeginOperation(Catalog.Main);
        if (save is null && realm.HeadStart is { } start)
            this.Apply(start);

        Outbox = new Outbox(this, save is { HasOtherDefinitions: false } ? save : null) { SendsEverything = save is null };
        if (save is { HasOtherDefinitions: true })
            Outbox.Resend(Player.Main);
        Raise(feature => feature.OnLoaded(this));
    }

    /// <summary>The same moment for a player as they were before it. Nothing is to be changed or saved here.</summary>
    private Turn(Turn turn, Player before) =>
        (Realm, Db, Now, Player, Outbox) = (turn.Realm, turn.Db, turn.Now, before, turn.Outbox);

    public Realm Realm { get; }

    public Transaction Db { get; }

    public Player Player { get; }

    public Outbox Outbox { get; }

    /// <summary>Whether a price can be taken. It cannot from a client that may show an old one.</summary>
    public bool MayPay { get; set; } = true;

    /// <summary>The time of the whole turn, in seconds since 1970.</summary>
    public double Now { get; }

    public Catalog Catalog => Realm.Catalog;

    /// <summary>The language of the definitions that is closest to the player's.</summary>
    public string Language => Localized.Closest(Player.Language);

    /// <summary>Loads a player, lets <paramref name="act"/> change it, and saves it.</summary>
    public static void Take(Realm realm, Transaction db, long account, Action<Turn> act, double? pretendedTime = null)
    {
        var turn = new Turn(realm, db, account, pretendedTime);
        act(turn);
        turn.Save();
    }

    /// <summary>Announces the gifts that have waited for the player to listen, and those that may have been missed.</summary>
    public static void DeliverGifts(Realm realm, long account) => realm.Database.Transact(db =>
    {
        if (PlayerStore.Has(db, account))
            Take(realm, db, account, turn => turn.AnnounceAgain(_ => true));
    });

    /// <summary>Notes that the client has received the message of a gift.</summary>
    public static void AcknowledgeGift(Realm realm, long account, long messageId) => realm.Database.Transact(db =>
    {
        if (PlayerStore.Has(db, account))
            Take(realm, db, account, turn => turn.Player.UnacknowledgedGifts.RemoveAll(gift => gift.MessageId == messageId));
    });

    /// <summary>Calls a hook of every feature.</summary>
    public static void Raise(Action<Feature> hook)
    {
        foreach (var feature in Feature.All)
            hook(feature);
    }

    /// <summary>The turn as it began. It can be had until the player is saved.</summary>
    public Turn AsLoaded() => new(this, Realm.Players.Load(Db, Player.Id)!.Player);

    public Operation Operation(long id) => Player.Operations.Find(operation => operation.Id == id)
        ?? throw Refusal.NotFound($"Operation {id} is not one of yours.");

    /// <summary>A countdown as the client reads it: never below 0.</summary>
    public double SecondsUntil(double time) => Math.Max(0, time - Now);

    /// <summary>A random generator that depends only on the seed and the player's history, not on restarts.</summary>
    public Random NewDice()
    {
        // Hashed, because generators with neighbouring seeds draw in step, and a player's ids are neighbours.
        return new Random(TextHash.Of(FormattableString.Invariant($"{Realm.Options.Seed}:{Player.NewId()}")));
    }

    /// <summary>Sends an update record that describes no stored state, such as what was in a loot box.</summary>
    public void Attach(string type, object fields) => Outbox.Attach(Records.Update(type, fields));

    /// <summary>Sends the player a realtime message without a payload, once the turn has been committed.</summary>
    public void Notify(string topic) => Realm.Notify(Db, topic, [Player.Id]);

    /// <summary>Sends the messages of these gifts once more, unless the client has acknowledged them.</summary>
    public void AnnounceAgain(Predicate<Gift> isMeant)
    {
        Player.UnannouncedGifts.InsertRange(0, Player.UnacknowledgedGifts.FindAll(isMeant));
        Player.UnacknowledgedGifts.RemoveAll(isMeant);
    }

    public void RequireCheats()
    {
        if (!Realm.Options.IsAdmin(Player.Id))
            throw Refusal.Forbidden("Only an administrator may cheat.");
    }

    /// <summary>Ends a turn that has no game-server reply. Its changes go with a gift or the next reply.</summary>
    public void Save()
    {
        Raise(feature => feature.BeforeSave(this));
        Outbox.Postpone(AnnounceGifts());
        Store();
    }

    /// <summary>Ends a turn, and returns the records that tell the client of its changes.</summary>
    /// <param name="settled">The operation whose commands the request has carried, if any.</param>
    public List<object> SaveAndTell(Operation? settled = null)
    {
        Raise(feature => feature.BeforeSave(this));
        AnnounceGifts();
        var records = Outbox.Reply(settled);
        Store();
        return records;
    }

    private void Store()
    {
        Realm.Players.Save(Db, Player, Outbox.Outline);
        Realm.NoteTime(Db);
    }

    private List<Gift> AnnounceGifts()
    {
        var channel = Channels.PlayerInRealm(Player.Id);
        if (!Realm.Realtime.IsHeard(channel))
            return [];

        List<Gift> gifts =
            [.. Player.UnannouncedGifts.Select(gift => gift.MessageId == 0 ? gift with { MessageId = Player.NewId() } : gift)];
        Player.UnannouncedGifts.Clear();
        Player.UnacknowledgedGifts = [.. Player.UnacknowledgedGifts.Concat(gifts).TakeLast(MostUnacknowledgedGifts)];
        foreach (var (id, message) in gifts.Select(gift => (gift.MessageId, Outbox.MessageOf(gift))))
            Db.Committed += () => Realm.Realtime.Publish(channel, "GAME_REWARD.ISSUED", message, id);
        return gifts;
    }
}
