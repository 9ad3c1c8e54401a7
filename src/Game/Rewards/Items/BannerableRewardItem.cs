using Engine.Drawing;
using Engine.Particles;
using Game.Collection;
using Game.Online.GameServer;
using Game.Online.Platform.Events;
using Game.Online.Resources;

namespace Game.Rewards;

/// <summary>A reward that an event promises, with a banner if it is an agent or a costume that the player lacks.</summary>
public sealed class BannerableRewardItem : Component, IResourceCallback
{
    [Authored(Required = true)] public RewardItem Reward = null!;
    [Authored(Required = true)] public RewardBanner Banner = null!;
    [Authored] public ParticleEmitter? sparkleEffect;
    [Authored(Required = true)] public Text labelText = null!;

    public void Set(EventReward eventReward, string rewardCategory)
    {
        Reward.Set(eventReward);
        labelText.Value = rewardCategory;
        SetBannerActive(false);
        if (eventReward.obtain is [var first, ..])
            ResourceCache.Current.FetchBySymbol(first.symbol, this);
    }

    public void OnResourceFetched(Resource? resource)
    {
        if (!this.IsAlive())
            return;

        SetBannerActive(resource switch
        {
            AgentArchetype => RootObjectStore.Held<Agent>(resource.id) is null,
            CostumeArchetype => RootObjectStore.Held<Costume>(resource.id) is null,
            _ => false,
        });
    }

    public void SetBannerActive(bool active)
    {
        foreach (var part in (Graphic[])[Banner.BannerHalo, Banner.BannerIcon, Banner.BannerText, Banner.Sunburst])
            part.Owner.ActiveSelf = active;
    }

    public void SetParticleSorting(int order)
    {
        if (sparkleEffect?.Owner.GetOrAdd<Canvas>() is { } canvas)
            (canvas.OverrideSorting, canvas.SortOrder) = (true, order);
    }

    protected override void OnEnabled() => sparkleEffect?.Play();
}
