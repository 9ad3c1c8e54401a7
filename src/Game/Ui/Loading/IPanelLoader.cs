namespace Game.Ui;

/// <summary>Fetches the panels that the manager does not have.</summary>
public interface IPanelLoader
{
    bool IsLoading(Type type);

    bool CanLoad(Type type);

    IPanelFuture LoadPanel(Type type);
}
