using Backend.Http;

namespace Backend.Platform.Accounts;

/// <summary>
/// Limits the guessing of an account's password. It is kept in memory, because a refusal rolls the database back. An
/// attempt counts from its start, so that many at once win nothing.
/// </summary>
internal sealed class PasswordAttempts
{
    private const int Allowed = 5;
    private const double PauseSeconds = 300;

    private readonly Lock _gate = new();
    private readonly Dictionary<long, (int Count, double Last)> _byAccount = [];

    public void Begin(long account, double now)
    {
        lock (_gate)
        {
            var (count, last) = _byAccount.GetValueOrDefault(account);
            if (now - last > PauseSeconds)
                count = 0;
            if (count == Allowed)
                throw new Refusal(429, "TooManyAttemptsError", "Too many wrong passwords. Try again in five minutes.");
            _byAccount[account] = (count + 1, now);
        }
    }

    public void Forgive(long account)
    {
        lock (_gate)
            _byAccount.Remove(account);
    }
}
