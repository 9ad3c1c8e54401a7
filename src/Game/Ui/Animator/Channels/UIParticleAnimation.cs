using Engine.Particles;

namespace Game.Ui;

/// <summary>Keeps one of the animator's effects playing wherever the curve is above zero.</summary>
public sealed class UIParticleAnimation : BooleanTweenData
{
    /// <summary>The index of the effect in <see cref="UIAnimator.particleSystems"/>.</summary>
    [Authored] public int particleSystemArrayIndex;

    public void ApplyAnimation(ParticleEmitter? effect, float animationPercent)
    {
        if (effect is null || !isEnabled)
            return;

        var isWanted = Evaluate(animationPercent);
        if (isWanted && !effect.IsPlaying)
        {
            // The animator may have stopped it by switching its object off.
            effect.Owner.ActiveSelf = true;
            effect.Play();
        }
        else if (!isWanted && effect is { IsPlaying: true, Loop: false })
        {
            effect.Stop();
        }
    }
}
