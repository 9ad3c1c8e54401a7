using Engine.Animation;
using Engine.Drawing;

namespace Game.Ui;

/// <summary>
/// Fills a bar, whatever that is made of: a material with a fill property, a <see cref="Slider"/> such as the kit's bars, a
/// <see cref="Ring"/>, or an <see cref="Image"/> with a fill. All but the first are cheap enough to change in every frame.
/// </summary>
public sealed class UIMaterialFill : Component, IChecked
{
    private const float DefaultThreshold = 0.01f;

    // In single precision, 0.51 is not quite a hundredth more than 0.5.
    private const float Rounding = 1e-6f;

    /// <summary>The graphic whose material is filled; if unset, that of its own object.</summary>
    [Authored] public Graphic? myImage;

    [Authored] public string materialFillProperty = "_SecondaryShapeFill";

    /// <summary>What the bar is set to when it is empty, and when it is full.</summary>
    [Authored] public Vector2 normalizedRangeValues = Vector2.UnitY;

    private AnimatedProperty<float>? _fill;

    /// <summary>The amount that was set last.</summary>
    public float fillAmount { get; private set; }

    /// <summary>The fill's own copy of the graphic's material, once it has been used.</summary>
    public Material? myMat { get; private set; }

    /// <summary>A change smaller than the threshold is not shown, unless it makes the bar empty or full.</summary>
    public void SetFill(float amount, float threshold = DefaultThreshold, bool refreshExtra = false)
    {
        var fill = TryCache();
        if (float.IsNaN(amount) || amount is > 0 and < 1 && Math.Abs(amount - fillAmount) < threshold - Rounding)
            return;

        fillAmount = amount;
        fill.Value = float.Lerp(normalizedRangeValues.X, normalizedRangeValues.Y, Math.Clamp(amount, 0, 1));
        if (refreshExtra)
            Refresh();
    }

    /// <summary>A bar without a material knows "_FillColor" and "_BgColor".</summary>
    public void SetColor(string property, Color color)
    {
        TryCache();
        if (myMat is not null)
        {
            myMat.SetColor(property, color);
            return;
        }

        var filling = Owner.Get<Slider>()?.Fill?.Owner.Get<Graphic>();
        if (property == "_FillColor")
            (filling ?? myImage)?.Color = color;
        else if (property == "_BgColor" && myImage is Ring ring)
            ring.TrackColor = color;
        else if (property == "_BgColor" && filling is not null)
            myImage?.Color = color;
    }

    /// <summary>Has it drawn again, changed or not.</summary>
    public void Refresh() => myImage?.Invalidate();

    /// <summary>Forgets the material, after the graphic has been given another.</summary>
    public void ResetMaterialCache() => (_fill, myMat) = (null, null);

    void IChecked.Check()
    {
        var graphic = myImage ?? Owner.Get<Graphic>();
        if (graphic?.Material?.HasProperty(materialFillProperty) != true)
            FillOfShape(graphic);
    }

    private AnimatedProperty<float> TryCache()
    {
        if (_fill is not null)
            return _fill;

        myImage ??= Owner.Get<Graphic>();
        myImage?.Material = myMat = myImage.Material?.Copy();
        _fill = myMat?.HasProperty(materialFillProperty) == true ? FillOf(myMat) : FillOfShape(myImage);

        var (empty, full) = (normalizedRangeValues.X, normalizedRangeValues.Y);
        fillAmount = empty == full ? 0 : Math.Clamp((_fill.Value - empty) / (full - empty), 0, 1);
        return _fill;
    }

    private AnimatedProperty<float> FillOf(Material material) =>
        new(() => material.GetFloat(materialFillProperty), value => material.SetFloat(materialFillProperty, value));

    private AnimatedProperty<float> FillOfShape(Graphic? graphic) => (Owner.Get<Slider>(), graphic) switch
    {
        ({ } slider, _) => new(() => slider.NormalizedValue, value => slider.NormalizedValue = value),
        (_, Ring ring) => new(() => ring.Amount, value => ring.Amount = value),
        (_, Image { Fill: not ImageFill.None } image) => new(() => image.FillAmount, value => image.FillAmount = value),
        _ => throw new FormatException(
            $"Expected a Slider, a Ring, an Image with a fill or a material with {materialFillProperty} on \"{Owner.Name}\"."),
    };
}
