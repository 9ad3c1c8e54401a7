using System.Collections;
using Engine;
using Engine.Authoring;
using Game.Ui;

namespace Varrow.Tools;

/// <summary>Takes the animator of its object through these states and back to rest, over and over, in a specimen.</summary>
internal sealed class StateTour : Component
{
    [Authored(Required = true)] public string[] States { get; set; } = [];

    /// <summary>The seconds from one state to the next.</summary>
    [Authored] public float Seconds { get; set; } = 1;

    protected override void OnEnabled() => StartRoutine(Tour(Owner.Get<UIAnimator>()!));

    private IEnumerator Tour(UIAnimator animator)
    {
        var pause = Wait.Seconds(Seconds);
        for (var step = 0; ; step++)
        {
            animator.Play(States.ElementAtOrDefault(step % (States.Length + 1)));
            yield return pause;
        }
    }
}
