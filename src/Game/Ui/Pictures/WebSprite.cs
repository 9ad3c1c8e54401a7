using System.Collections;
using Engine.Animation;
using Engine.Assets;
using Engine.Drawing;
using Engine.Tweening;
using Game.Bundles;
using Game.Ui.UISystem;

namespace Game.Ui;

/// <summary>
/// Shows, on the image of its object, the picture that a reference names. It holds that picture's bundle for as long as it runs.
/// A picture whose bundle is in memory shows at once. Until any other has arrived, a glow takes its place, or the last picture.
/// </summary>
public class WebSprite : Component
{
    private const float FadeSeconds = 0.25f;
    private const string DefaultLoadingImage = "kit/loading-picture";

    /// <summary>Shown instead of the glow, and also while there is no reference.</summary>
    [Authored] public Picture? loadingImage;

    [Authored] public Picture? errorImage;

    /// <summary>Whether the last picture stays until the next has arrived. That suits a background, but not a face.</summary>
    [Authored] public bool keepsLast;

    /// <summary>Whether it shows the picture named here, whatever reference it is given.</summary>
    [Authored] public bool staticFromImageComponent;

    [Authored] public string staticBundleName = "";
    [Authored] public string staticAssetName = "";

    private ImageRef? _ref;
    private string? _file;
    private Routine? _downloadRoutine;
    private AssetBundleLoadAssetOperation? _loadingBundleOp, _shownBundleOp;
    private Tween? _fade;

    public Image? ImageCom => field ??= Owner.Get<Image>();

    public ImageRef? ImageRef
    {
        get => _ref;
        set
        {
            if (ImageRef.Equivalent(value, _ref) && _file == value?.file)
                return;

            (_ref, _file) = (value, value?.file);
            LoadImage();
        }
    }

    protected Picture? CurrentSprite { get; set; }

    public void SetAnchorPosition(float x, float y) => Transform.Position = new Vector2(x, y);

    /// <summary>Lets go of the bundle, and of a load that is under way.</summary>
    public void UnloadAsset()
    {
        AbandonLoad();
        _shownBundleOp?.Unload();
        _shownBundleOp = null;
    }

    public void UnloadAssetNow()
    {
        CurrentSprite?.Release();
        SetSprite(null, 0, 0);
    }

    public void StopLoading() => _downloadRoutine?.Stop();

    protected virtual void UnloadSprite()
    {
        if (CurrentSprite != loadingImage && CurrentSprite != errorImage)
            SetSprite(null, 0, 0);
    }

    /// <summary>A picture that takes the place of none fades in.</summary>
    protected virtual void SetSprite(Picture? sprite, float x, float y)
    {
        var isFirst = CurrentSprite is null;
        Show(CurrentSprite = sprite);
        if (sprite is null)
        {
            _fade?.Finish();
            return;
        }

        if (x != 0 || y != 0)
            SetAnchorPosition(x, y);
        if (isFirst && Time.Scale > 0 && ImageCom is { Alpha: var alpha } image)
        {
            image.Alpha = 0;
            _fade = image.FadeTo(alpha, FadeSeconds).Eased(Ease.Linear);
        }
    }

    protected virtual void Show(Picture? sprite) => ImageCom?.Picture = sprite;

    protected virtual Picture? PictureIn(PictureAddress address, Asset? asset) => address.PictureIn(asset);

    protected override void OnEnabled() => LoadImage();

    protected override void OnDisabled()
    {
        UnloadAsset();
        UnloadSprite();
    }

    private void AbandonLoad()
    {
        StopLoading();
        _loadingBundleOp?.Unload();
        _loadingBundleOp = null;
    }

    private void LoadImage()
    {
        if (keepsLast && !ImageRef.IsNullOrEmpty(_ref))
        {
            AbandonLoad();
        }
        else
        {
            UnloadAsset();
            SetSprite(loadingImage, 0, 0);
        }

        if (!IsRunning)
            return;

        // A reference of its own: the one that it was given belongs to a definition, which others show too.
        if (staticFromImageComponent && staticBundleName != "" && staticAssetName != "")
            _ref = new ImageRef(staticAssetName, staticBundleName);
        if (!ImageRef.IsNullOrEmpty(_ref))
            _downloadRoutine = StartRoutine(Load(_ref));
    }

    private IEnumerator Load(ImageRef image)
    {
        var address = PictureAddress.Of(image);

        // Specimens and tools have all content mounted, and no manager.
        if (ServiceManager.Find<AssetBundleManager>() is not { } bundles)
        {
            Present(image, address, address.FindMounted());
            yield break;
        }

        _loadingBundleOp = bundles.LoadAssetAsync(address.Bundle, address.Asset);
        if (_loadingBundleOp is null)
        {
            Fail(address.Asset, address.Bundle);
            yield break;
        }

        if (bundles.GetLoadedAssetBundle(address.Bundle, out var error) is not null && error is null
            && address.FindMounted() is { } inMemory)
        {
            Present(image, address, inMemory);
            _fade?.Finish();
            yield break;
        }

        if (CurrentSprite is null)
            SetSprite(loadingImage ?? Runtime.Assets.Find<Picture>(DefaultLoadingImage), 0, 0);
        yield return _loadingBundleOp;
        Present(image, address, _loadingBundleOp.GetAsset());
    }

    private void Present(ImageRef image, PictureAddress address, Asset? asset)
    {
        if (PictureIn(address, asset) is { } picture)
        {
            SetSprite(picture, image.xOffset, image.yOffset);
            _shownBundleOp?.Unload();
            (_shownBundleOp, _loadingBundleOp) = (_loadingBundleOp, null);
        }
        else if (address.Part is not null && asset is not null && !PictureAddress.IsAtlas(asset))
            Log.Error($"SpriteAtlasInfo/SpriteAtlas not found trying to find {image.file} in {address.Bundle}", this);
        else
            Fail(image.file, address.Bundle);
    }

    private void Fail(string? name, string bundle)
    {
        Log.Error($"Could not find {name} in {bundle}", this);
        UnloadAsset();
        SetSprite(errorImage, 0, 0);
    }
}
