using System.Collections;
using Game.Collection;

namespace Game.Store;

/// <summary>Shows the characters of an offer in turn, each fading out in steps before the next appears.</summary>
internal static class Carousel
{
    public const float TimeBetweenAgentSwitch = 10;

    private const float FadeStep = 0.333f;

    /// <summary>Shows one character after another until it is stopped. With only one, it shows that and ends.</summary>
    public static IEnumerator Run<T>(WebSpine spine, IReadOnlyList<T> characters, Action<T> show)
    {
        for (var index = 0; ; index = (index + 1) % characters.Count)
        {
            show(characters[index]);
            spine.View.Alpha = 1;
            if (characters.Count == 1)
                yield break;

            yield return Yielders.Seconds(TimeBetweenAgentSwitch);
            for (var alpha = 1f; alpha >= 0; alpha -= FadeStep)
            {
                spine.View.Alpha = alpha;
                yield return Yielders.Seconds(0.1f);
            }

            spine.View.Alpha = 0;
            yield return Yielders.Seconds(0.25f);
        }
    }
}
