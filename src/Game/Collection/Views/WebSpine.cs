using System.Collections;
using Engine.Skeletons;
using Game.Bundles;

namespace Game.Collection;

/// <summary>
/// Shows the character of a content bundle in the skeleton view of its object. It holds the bundle only while it is enabled,
/// and remembers what it is asked to play until the character has arrived.
/// </summary>
public sealed class WebSpine : Component
{
    private const string IdleAnimation = "Idle";

    /// <summary>The name of the bundle, and of the skeleton in it.</summary>
    [Authored] private string? _bundleRef;

    private AssetBundleLoadAssetOperation? _load;
    private Routine? _loading;
    private string? _pendingAnimation;
    private HologramAnimationType _hologram;

    /// <summary>
    /// Raised with the <see cref="Skeleton.uiOffset"/> of the character that is shown from now on; 0 for none.
    /// </summary>
    public event Action<float>? OffsetChanged;

    public event Action? OnLoadComplete;

    public SkeletonView View => field ??= Owner.GetOrAdd<SkeletonView>();

    /// <summary>What a request means for this character: one that is always made of light never becomes solid.</summary>
    public static HologramAnimationType TransformHologramType(HologramAnimationType type, Skeleton asset) => type switch
    {
        HologramAnimationType.None or HologramAnimationType.Stop when asset.preferHologram =>
            HologramAnimationType.HologramConstant,
        HologramAnimationType.HologramFadeIn when asset.preferHologram => HologramAnimationType.HologramFadeInAndStay,
        _ => type,
    };

    public void Set(string? bundleRef)
    {
        if (bundleRef == _bundleRef)
            return;

        _bundleRef = bundleRef;
        _pendingAnimation = null;
        _hologram = HologramAnimationType.None;
        StartLoad();
    }

    /// <summary>Afterwards the character idles. An animation that it does not know is ignored.</summary>
    public void PlayAnimationOnce(string animationName)
    {
        if (View.Skeleton is not { } skeleton)
        {
            _pendingAnimation = animationName;
            return;
        }

        if (skeleton.Find(animationName) is null)
            return;

        View.Play(animationName, times: 1);
        if (skeleton.Find(IdleAnimation) is not null)
            View.Enqueue(IdleAnimation, SkeletonView.Endless);
    }

    public void SetHologram(bool on) => SetHologram(on ? HologramAnimationType.HologramConstant : HologramAnimationType.Stop);

    public void SetHologram(HologramAnimationType type)
    {
        _hologram = type;
        if (View is AgentSkeletonAnimation { Skeleton: { } skeleton } agent)
            agent.PlayCurveAnimation(TransformHologramType(type, skeleton));
    }

    protected override void OnEnabled() => StartLoad();

    protected override void OnDisabled() => CancelLoad();

    private void StartLoad()
    {
        CancelLoad();
        if (IsRunning && !string.IsNullOrEmpty(_bundleRef))
            _loading = StartRoutine(Load(_bundleRef));
    }

    private void CancelLoad()
    {
        _loading?.Stop();
        Show(null);
        Release();
    }

    private IEnumerator Load(string name)
    {
        // Specimens and tools have all content mounted, and no manager.
        var isManaged = ServiceManager.Exists<AssetBundleManager>();
        _load = isManaged ? new AssetBundleReference(name).Load() : null;
        yield return _load;
        if ((isManaged ? _load?.GetAsset<Skeleton>() : Runtime.Assets.Find($"{name}/{name}")) is not Skeleton skeleton)
        {
            Log.Error($"Could not find {name}", this);
            Release();
            yield break;
        }

        Show(skeleton);
        if (_pendingAnimation is { } animation)
            PlayAnimationOnce(animation);
        _pendingAnimation = null;
        SetHologram(_hologram);
        OnLoadComplete?.Invoke();
    }

    private void Show(Skeleton? skeleton)
    {
        // The effect of the last character is not this one's.
        (View as AgentSkeletonAnimation)?.StopAllCurveAnimation();
        View.Skeleton = skeleton;
        View.Visible = skeleton is not null;
        OffsetChanged?.Invoke(skeleton?.uiOffset ?? 0);
    }

    private void Release()
    {
        _load?.Unload();
        _load = null;
    }
}
