using Game.Serialization;
using Game.Ui.UISystem;

namespace Game.Collection;

/// <summary>The part of a definition's record that says how somebody looks, as <see cref="IAgentVisuals"/> offers it.</summary>
internal struct Looks()
{
    public ImageRef? Icon;
    public string? FullResSpine;
    public string? LowResSpine;
    public float ScaleWidth = 1;

    private string? _lowResFlip;

    public readonly string? LowResFlip => _lowResFlip ?? LowResSpine;

    public void Serialize(IStreamSerializer s)
    {
        s.Serialize("icon", ref Icon);
        s.Serialize("full_res_spine", ref FullResSpine);
        s.Serialize("low_res_spine", ref LowResSpine);
        s.Serialize("scale_width", ref ScaleWidth);
        s.Serialize("low_res_flip", ref _lowResFlip);
    }
}
