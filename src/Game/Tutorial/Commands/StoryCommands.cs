using Game.Bundles;
using Game.Live;
using Game.Online.GameServer.Tutorial;
using Game.Serialization;

namespace Game.Tutorial;

/// <summary>Base class of the commands that name the script of a plot point.</summary>
public abstract class PlotPointCommand : TutorialCommand
{
    private string? _bundle;
    private string? _asset;

    public override bool SupportsImmediateExecution => true;

    /// <summary>The script. In the server's records the two names are crossed: "bundle" holds that of the asset.</summary>
    protected AssetBundleReference Script => new(assetName: _bundle, bundleName: _asset);

    public override void Serialize(IStreamSerializer s)
    {
        s.Serialize("bundle", ref _bundle);
        s.Serialize("asset", ref _asset);
    }
}

/// <summary>Plays a scene of the story to its end.</summary>
[RegisterTutorialCommand("play_plotpoint")]
public sealed class PlayPlotPointCommand : PlotPointCommand
{
    public override void Execute(Action callback) => PlotPointService.Current.PlayPlotPoint(Script, callback);
}

/// <summary>Starts loading a scene of the story that a later command plays.</summary>
[RegisterTutorialCommand("preload_plotpoint")]
public sealed class PreloadPlotPointCommmand : PlotPointCommand
{
    public override void Execute(Action callback)
    {
        PlotPointService.Current.PreloadPlotPoint(Script);
        callback();
    }
}
