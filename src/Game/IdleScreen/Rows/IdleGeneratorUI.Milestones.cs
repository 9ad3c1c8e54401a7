/*
 * Turns modifier levels into a short sign on the row, and keeps the claim button in step with the
 * rewards that wait. TryShowModifierLevel and ShowUnitTargetModifier both walk the modifier lines
 * and let TryShowBonus choose the sign, stopping at the first that is shown. OnUnitTargetReached
 * announces the milestone and refreshes the pending rewards, and a click on the claim button opens
 * the reward moment and pulses the object.
 */
using Engine.Animation;
using Engine.Particles;
using Engine.Tweening;
using Game.Audio;
using Game.Idle;
using Game.Rewards;
using Game.Ui;
using Tickwork;

namespace Game.IdleScreen;

// What a milestone brings: a bonus at once, and a reward that waits to be claimed.
public sealed partial class IdleGeneratorUI
{
    private const float PulseScale = 2, PulseSeconds = 0.25f;

    [Authored(Required = true)] public AntfarmIdleBonusUI bonusWidget = null!;
    [Authored(Required = true)] public SceneObject unitRewardObject = null!;
    [Authored(Required = true)] public Button unitTargetButton = null!;
    [Authored(Required = true)] public NotificationIcon unitTargetNotification = null!;
    [Authored] public QZSequencer? unitRewardSequence;
    [Authored] public ParticleEmitter? unitRewardParticles;
    [Authored] public SoundFX? rewardEarnedSound;

    private InterestTarget? _thresholdRewardInterestTarget;
    private Tween? _rewardPulse;

    /// <summary>The factor that the next milestone brings.</summary>
    private double NextGain => _clientGenerator.modifierDataCollection.modifierDatas
        .Select(line => line.GainAt(_clientGenerator.modifierDataIndex + 1))
        .FirstOrDefault(gain => gain > 1);

    /// <summary>Announces the whole bonus that an agent or an upgrade gives at this level, if the level has raised it.</summary>
    public void TryShowModifierLevel(IModifierDataCollection modifiers, int level)
    {
        // The row has one sign, so the first line that can be shown ends the search.
        foreach (var line in modifiers.modifierDatas)
        {
            // Level 0 has no level below it to compare with and counts as grown. At level 3 the
            // amounts for 3 and 2 are compared, and an equal amount is passed over.
            var hasGrown = level == 0 || line.GetAmount(level) > line.GetAmount(level - 1);
            if (hasGrown && TryShowBonus(line, line.GetAmount(level), isPermanent: true))
                return;
        }
    }

    /// <summary>Announces what a milestone adds to the ones before it.</summary>
    private void ShowUnitTargetModifier(IModifierDataCollection modifiers, int level)
    {
        foreach (var line in modifiers.modifierDatas)
        {
            // The gain is a factor, so 1 means that this milestone changes nothing on this line.
            var gain = line.GainAt(level);
            if (gain > 1 && TryShowBonus(line, gain, isPermanent: false))
                return;
        }
    }

    private bool TryShowBonus(IModifierData line, double bonus, bool isPermanent)
    {
        // A line counts if it affects all generators or names this one. False tells the caller to
        // try the next line, as it does for a category that has no sign.
        if (!line.affectAll && line.modifiableId != _clientGenerator.generatorData.modifiableId)
            return false;

        switch (line.modifierCategoryData)
        {
            case GeneratorSpeedModifierCategoryData:
                bonusWidget.DoTimeBonus(bonus, isPermanent);
                return true;
            case GeneratorPayoutModifierCategoryData:
                bonusWidget.DoCoinBonus(bonus, isPermanent);
                return true;
            default:
                return false;
        }
    }

    private void OnUnitTargetReached()
    {
        // The index is taken as that of the milestone just reached; NextGain looks one further.
        ShowUnitTargetModifier(_clientGenerator.modifierDataCollection, _clientGenerator.modifierDataIndex);
        UpdatePendingRewards();
        rewardEarnedSound?.PlayOnce();
        // The pulse ends at scale 1, so it is finished and not merely stopped, lest the object
        // stay enlarged under the sequence that follows.
        _rewardPulse?.Finish();
        unitRewardSequence?.PlaySequence();
        unitRewardParticles?.Play();
    }

    private void UpdatePendingRewards()
    {
        var pending = _serverGenerator.PendingRewards;
        unitTargetNotification.Owner.ActiveSelf = pending > 0;
        unitTargetNotification.SetCount(pending);
        _thresholdRewardInterestTarget?.Set(pending > 0);
        // The object stays while there is a reward to claim or a target still to reach. It goes
        // only when the progress is at its maximum and nothing is pending.
        unitRewardObject.ActiveSelf = pending > 0 || !unitTargetProgress.IsAtMax;
    }

    private void OnCollectUnitTargetRewardsClick()
    {
        // With nothing pending the click opens no reward moment, but the pulse below still answers
        // it.
        if (_serverGenerator.PendingRewards > 0)
            ZinnowRewardMoment.Show(TickworkService.Current.ServerContent, _serverGenerator.id, null, false);

        unitRewardSequence?.KillSequence();
        // An earlier pulse is stopped first, so that two do not pull at the same scale. The new
        // one grows to double size and shrinks back, half a second in all.
        _rewardPulse?.Stop();
        _rewardPulse = new Sequence().For(this)
            .Then(unitRewardObject.Transform.ScaleTo(PulseScale, PulseSeconds).Eased(Ease.OutQuad))
            .Then(unitRewardObject.Transform.ScaleTo(1, PulseSeconds));
    }
}
