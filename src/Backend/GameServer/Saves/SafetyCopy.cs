using Backend.Storage;

namespace Backend.GameServer.Saves;

/// <summary>
/// Keeps the copy of the database that is offered when the database is damaged. It is made at the first log-in of each run, and
/// then again and again, since a game may stay open for weeks.
/// </summary>
internal sealed class SafetyCopy(Realm realm)
{
    /// <summary>Half of the day that the copy may be old, so that one attempt may fail.</summary>
    private static readonly TimeSpan Interval = TimeSpan.FromHours(12);

    private double _renewedAt = double.NegativeInfinity;

    private bool IsDue => realm.Now - _renewedAt >= Interval.TotalSeconds;

    /// <summary>Renews the copy once the transaction is committed, unless that has been done lately.</summary>
    public void KeepFresh(Transaction db)
    {
        if (IsDue)
            db.Committed += Renew;
    }

    /// <summary>Renews the copy at once. Also for when data has been deleted that must not live on in it.</summary>
    public void Renew()
    {
        _renewedAt = realm.Now;
        realm.Database.RenewCopy(realm.Players.FindDamaged);
    }
}
