using Game.Online.GameServer;
using Tickwork;

namespace Game.Idle;

/// <summary>Credits and claims each grant of one kind for one operation, once, as soon as it arrives.</summary>
public abstract class GrantProcessor<T>(Content serverContent, ICurrencyManager currencyManager, Action<long, double> claim)
    where T : PendingGrant
{
    private readonly EventBuffer _eventBuffer = ServiceManager.Resolve<EventBuffer>();

    /// <summary>
    /// Call it with an empty queue: a grant that is still there has then lost its claim, and is credited anew.
    /// </summary>
    public void Start()
    {
        foreach (var grant in Held())
            grant.isProcessing = false;
        _eventBuffer.Subscribe(typeof(T), Process);
        Process();
    }

    public void Stop() => _eventBuffer.Unsubscribe(typeof(T), Process);

    private void Process()
    {
        foreach (var grant in Held().Where(grant => !grant.isProcessing))
        {
            grant.isProcessing = true;
            claim(grant.id, grant.Value);
            currencyManager.AddCurrencyAmount(Content.CurrencyId, grant.Value);
        }
    }

    private T[] Held() =>
        [.. ServiceManager.Resolve<RootObjectStore>().All<T>().Where(grant => grant.contentId == serverContent.id)];
}

/// <inheritdoc/>
public sealed class TimeSkipProcessor(Content serverContent, IdleControllerQueue queue, ICurrencyManager currencyManager)
    : GrantProcessor<TimeSkip>(serverContent, currencyManager, queue.OnClaimTimeSkip);

/// <inheritdoc/>
public sealed class CurrencyGrantProcessor(Content serverContent, IdleControllerQueue queue, ICurrencyManager currencyManager)
    : GrantProcessor<CurrencyGrant>(serverContent, currencyManager, queue.OnClaimCurrencyGrant);
