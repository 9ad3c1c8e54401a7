using Engine.Drawing;
using Engine.Particles;

namespace Game.Ui;

/// <summary>Plays the states of an asset on one set of targets, any of which may be missing.</summary>
public sealed class UIAnimationStateMachine(
    UIAnimationStateMachineData data, Transform? rect, Graphic? graphic, ParticleEmitter? effect, CanvasGroup? group)
{
    private readonly UIAnimationTweenData _tweenData = new(data.animationStates);
    private readonly UIAnimationStartData _startData = new(rect, graphic, group);
    private ParticleEmitter? _effect = effect;

    /// <summary>Null in the default state.</summary>
    public UIAnimationStateData? CurrentState { get; private set; }

    public UIAnimationStateData? FindState(string? state, string? prefix) => data.FindState(state, prefix);

    /// <summary>A name that the asset does not have plays the default state.</summary>
    /// <returns>Whether it needs <see cref="Update"/> from now on.</returns>
    public bool PlayState(string? name, bool instant)
    {
        CurrentState = data.FindState(name);
        if (CurrentState is { materialAnimation.isEnabled: true })
            _startData.materialSwapper?.MakeUnique();

        _tweenData.PrepareTweenDataForNewState(CurrentState, _startData);
        if (!instant && _tweenData.PlaybackDuration > 0)
            return true;

        SetStatePlaybackPosition(1);
        return !_tweenData.PlaysOnce;
    }

    /// <returns>Whether a state that plays once has finished.</returns>
    public bool Update(float elapsedTime, out bool completedCycle)
    {
        var finished = _tweenData.EvaluateForward(elapsedTime, out completedCycle);
        if (completedCycle && !_tweenData.PlaysOnce)
            LandReversingChannels();
        Apply();
        if (finished && CurrentState is null)
            MakeGraphicMaterialOriginal();
        return finished;
    }

    /// <param name="position">From 0 to 1.</param>
    public void SetStatePlaybackPosition(float position)
    {
        _tweenData.SetPlaybackPosition(position);
        Apply();
        if (position < 1)
            return;

        if (CurrentState is null)
            MakeGraphicMaterialOriginal();
        else if (!_tweenData.PlaysOnce)
            _tweenData.DisableReversingChannels(CurrentState);
    }

    public void SkipToEnd()
    {
        if (_tweenData.PlaybackPosition < 1)
            SetStatePlaybackPosition(1);
    }

    /// <summary>Lets the state end with the next <see cref="Update"/>. Until then nothing moves.</summary>
    public void EndWithNextUpdate() => _tweenData.SetPlaybackPosition(1);

    public void RestoreStartData() => _startData.Restore();

    public void SetParticleSystem(ParticleEmitter? particleSystem) => _effect = particleSystem;

    public void MakeGraphicMaterialOriginal() => _startData.materialSwapper?.MakeOriginal();

    /// <summary>
    /// Leaves the channels that were gliding back exactly at rest. The clock is in the next cycle already, and would leave them
    /// a little short of it.
    /// </summary>
    private void LandReversingChannels()
    {
        var position = _tweenData.PlaybackPosition;
        SetStatePlaybackPosition(1);
        _tweenData.SetPlaybackPosition(position);
    }

    private void Apply() => _tweenData.Apply(rect, graphic, _startData.materialSwapper?.UniqueMaterial, _effect, group);
}
