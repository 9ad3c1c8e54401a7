using Game.Serialization;
using Game.Ui;

namespace Game.Tutorial;

/// <summary>Base class of the commands that show a bubble with words, besides their highlights.</summary>
public abstract class AbstractTooltipCommand : AbstractHighlightCommand
{
    private string? _header;
    private string? _body;
    private Vector2 _position = new(0.5f);
    private IPanelFuture? _panel;

    protected override bool IsPrepared => _panel is { IsLoaded: true };

    public override void Serialize(IStreamSerializer s)
    {
        base.Serialize(s);
        s.Serialize("header", ref _header);
        s.Serialize("body", ref _body);
        s.Serialize("position", ref _position);
    }

    public override void Execute(Action callback)
    {
        // The panel comes first: it has the template for highlights, and a mask without its bubble would explain nothing.
        _panel = UIMgr.Current.LoadPanel(Manager.TooltipPanelType);
        base.Execute(callback);
        _panel.Else(Complete);
    }

    /// <summary>Gives way while it waits for its targets, which may never come. Otherwise it would block the queue.</summary>
    public override void CheckInterrupt()
    {
        if (IsWaiting)
            Complete();
    }

    public override void Abandon()
    {
        base.Abandon();
        TutorialTooltipPanel.IfLoaded?.Close();
    }

    /// <summary>Hands out a builder that has this command's words and place, once the panel is loaded.</summary>
    protected void BuildPanel(Action<TutorialTooltipPanel.Builder> onBuilderReady) => _panel!.Then(panel => onBuilderReady(
        ((TutorialTooltipPanel)panel).Build()
            .HeaderText(_header).BodyText(_body).Position(_position).About(CollectIds().FirstOrDefault())));
}
