using System.Globalization;
using Game.Online.Platform;

namespace Game.Idle;

/// <summary>
/// A note in the preferences that the player is there, renewed every minute and removed when they leave. Nothing tells the game of
/// a log-out, a power cut or a kill, so a note that the next start finds says when that was.
/// </summary>
internal sealed class PresenceNote
{
    /// <summary>For how long after a note the player may still have been there.</summary>
    public static readonly TimeSpan Interval = TimeSpan.FromMinutes(1);

    private readonly string _key = $"player_present_{ServiceManager.Resolve<PlatformService>().User.id}";
    private DateTime _renewAt;

    /// <summary>The last note of a run that was cut short, and the operation that was being played.</summary>
    public (DateTime Time, long OperationId)? Find() =>
        Runtime.Preferences.GetString(_key).Split(' ') is [var time, var operation]
        && DateTime.TryParse(time, CultureInfo.InvariantCulture, DateTimeStyles.AdjustToUniversal, out var noted)
        && long.TryParse(operation, CultureInfo.InvariantCulture, out var id)
            ? (noted < Time.UtcNow ? noted : Time.UtcNow, id)
            : null;

    /// <inheritdoc cref="Write"/>
    public void RenewWhenDue(Content? operation)
    {
        if (Time.UtcNow >= _renewAt)
            Write(operation);
    }

    /// <param name="operation">Null if the next start should greet the player with the earnings of the last absence again.</param>
    public void Write(Content? operation)
    {
        var now = Time.UtcNow;
        _renewAt = now + Interval;
        Runtime.Preferences.SetString(_key, string.Create(CultureInfo.InvariantCulture, $"{now:O} {operation?.id ?? 0}"));
    }

    public void Remove()
    {
        _renewAt = default;
        Runtime.Preferences.Delete(_key);
    }
}
