using System.Collections;

namespace Game.Online.Platform.Payments;

/// <summary>
/// When a step of a payment is tried again. A purchase may have been paid for by then, so only a refusal of that very step
/// ends the attempts: not silence, a broken reply, an overloaded platform or a token that could not be refreshed.
/// </summary>
internal static class PaymentRetry
{
    public static bool IsRefusal(ErrorCode error) =>
        error is { System: GameSystem.PLATFORM, Module: "payments" or "till" or "commerce" }
        && error.Code is >= 400 and < 500 and not (401 or 408 or 429);

    /// <summary>Runs <paramref name="again"/> after a pause in game time, which grows with the retries before.</summary>
    public static void Schedule(int retries, Action again)
    {
        ServiceManager.Resolve<CoroutineService>().StartRoutine(Steps());

        IEnumerator Steps()
        {
            yield return Wait.Seconds(SubscribableConsts.DelayAfter(retries));
            again();
        }
    }

    /// <summary>Repeats a request until it succeeds or is refused. The request must bear being made twice.</summary>
    public static Promise<T> Persist<T>(Func<Promise<T>> request)
    {
        var result = new Promise<T>();
        Attempt(retries: 0);
        return result;

        void Attempt(int retries) => request().Then(result.CompleteSuccess).Error(error =>
        {
            if (IsRefusal(error))
                result.CompleteError(error);
            else
                Schedule(retries, () => Attempt(retries + 1));
        });
    }
}
