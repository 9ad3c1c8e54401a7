using Engine.Drawing;
using Engine.Particles;
using Game.Live;
using Game.Online.Platform.Payments;
using Game.Serialization;
using Game.Ui;

namespace Game.Store;

/// <summary>A free loot box: a bar while it cools down, and a button once the platform lists it as active again.</summary>
public sealed class TimerLootBoxListingDisplay : LootBoxListingDisplay
{
    private const float SmallestStep = 0.001f;

    [Authored(Required = true)] public SceneObject timerContainer = null!;
    [Authored(Required = true)] public Text timerText = null!;
    [Authored(Required = true)] public UIMaterialFill timerFill = null!;
    [Authored(Required = true)] public Button claimButton = null!;
    [Authored(Required = true)] public Graphic background = null!;
    [Authored] public Material? normalMaterial;
    [Authored] public Material? claimableMaterial;
    [Authored] public ParticleEmitter? lootboxParticles;

    protected override void OnCreated() => claimButton.Clicked.Add(() =>
    {
        Purchase();
        lootboxParticles?.Stop();
    });

    protected override void Draw(PlayerListingView listing)
    {
        base.Draw(listing);
        claimButton.Owner.ActiveSelf = listing.active;
        ShowWaiting(!listing.active);
        if (listing.active)
        {
            lootboxParticles?.Play();
            return;
        }

        lootboxParticles?.Stop();
        WhileSet.EverySecond(ShowTimeLeft);
        ShowTimeLeft();
    }

    private void ShowWaiting(bool isWaiting)
    {
        timerContainer.ActiveSelf = isWaiting;
        background.Material = isWaiting ? normalMaterial : claimableMaterial;
    }

    private void ShowTimeLeft()
    {
        var seconds = Listing!.endTime.SecondsFromNow();
        if (seconds <= 0)
        {
            WhileSet.Clear();
            ShowWaiting(false);
            return;
        }

        timerFill.SetFill(1 - seconds / Listing.cooldown, SmallestStep);
        timerText.Value = Timestamp.FormatSecondsFromNow((int)seconds);
    }
}
