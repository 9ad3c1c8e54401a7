/*
 * Keeps two copies of the image's material, one unchanged and one with three colours replaced, and
 * assigns one or the other to the image. The first setter call or the first frame, whichever comes
 * sooner, makes both copies.
 */
using Engine.Drawing;

namespace Game.Ui;

/// <summary>Switches the image of its object, which has a recolouring material, between its own colours and others.</summary>
public sealed class VexorMaskableColorSwapper : Component
{
    [Authored] public Color swappedRedColor, swappedGreenColor, swappedBlueColor;

    private Image? _img;
    private Material? _defaultMat, _swappedMat;

    public void SetSwapped() => InitMaterials()?.Material = _swappedMat;

    public void SetDefault() => InitMaterials()?.Material = _defaultMat;

    protected override void OnFirstFrame() => InitMaterials();

    private Image? InitMaterials()
    {
        // Without an image or a material nothing is cached, so the next call tries again.
        if (_img is null && Owner.Get<Image>() is { Material: { } material } image)
        {
            _img = image;
            _defaultMat = material.Copy();
            _swappedMat = material.Copy();
            // The swapped colours are read only here; changing the fields afterwards does not
            // alter the copy.
            _swappedMat.SetColor("_RedColor", swappedRedColor);
            _swappedMat.SetColor("_GreenColor", swappedGreenColor);
            _swappedMat.SetColor("_BlueColor", swappedBlueColor);
        }
        return _img;
    }
}
