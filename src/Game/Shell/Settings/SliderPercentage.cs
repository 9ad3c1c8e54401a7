using System.Globalization;

namespace Game.Shell;

/// <summary>Writes the position of a slider as a number from 0 to 100.</summary>
public sealed class SliderPercentage : Component
{
    [Authored(Required = true)] private Slider _slider = null!;
    [Authored(Required = true)] private Text _label = null!;

    protected override void OnCreated() => _slider.ValueChanged.Add(_ => Write());

    protected override void OnEnabled() => Write();

    private void Write() => _label.Value = (_slider.NormalizedValue * 100).ToString("F0", CultureInfo.InvariantCulture);
}
