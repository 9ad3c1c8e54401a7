namespace Game.Ui;

/// <summary>The layers of the interface, from the bottom to the top.</summary>
public sealed class UILayerConfig : DataAsset
{
    [Authored(Required = true)] private Guid _defaultLayerId;
    [Authored(Required = true)] private List<UILayer> _layers = [];

    public static UILayerConfig? Config { get; set; }

    public IReadOnlyList<UILayer> Layers => _layers;

    /// <summary>The layer of panels that name none of the table.</summary>
    public UILayer? DefaultLayer => LayerForId(_defaultLayerId);

    public static UILayerConfig Load() => Config ??= Runtime.Assets.Load<UILayerConfig>("UILayerConfig");

    public UILayer? LayerForIndex(int index) => _layers.ElementAtOrDefault(index);

    public UILayer? LayerForId(Guid id) => LayerForIndex(IndexForId(id));

    public UILayer? LayerForId(string id) => LayerForId(Guid.Parse(id));

    public UILayer? LayerForIdOrDefault(Guid id) => LayerForId(id) ?? DefaultLayer;

    public UILayer? LayerForIdOrDefault(string id) => LayerForIdOrDefault(Guid.Parse(id));

    public bool IsDefaultLayerId(Guid id) => id == _defaultLayerId;

    public bool IsDefaultLayerId(string id) => IsDefaultLayerId(Guid.Parse(id));

    /// <returns>-1 if there is no such layer.</returns>
    public int IndexForId(Guid id, bool returnDefaultIndex = false)
    {
        var index = _layers.FindIndex(layer => layer.Id == id);
        return index < 0 && returnDefaultIndex ? IndexForId(_defaultLayerId) : index;
    }

    public void SetDefaultLayer(UILayer layer) => _defaultLayerId = layer.Id;

    public void SetDefaultLayer(Guid id) => SetDefaultLayer(Existing(id));

    public void SetDefaultLayer(string id) => SetDefaultLayer(Guid.Parse(id));

    /// <summary>Puts a new layer on top.</summary>
    public UILayer AddLayer(string name)
    {
        _layers.Add(new UILayer(name));
        return _layers[^1];
    }

    public void RemoveLayer(UILayer layer) => _layers.Remove(layer);

    public void RemoveLayer(Guid id) => RemoveLayer(Existing(id));

    public void RemoveLayer(string id) => RemoveLayer(Guid.Parse(id));

    /// <summary>Moves the layer towards the start of the list, which is the bottom of the stack.</summary>
    public void MoveLayerUp(UILayer layer) => SwapLayerPositions(layer, _layers[_layers.IndexOf(layer) - 1]);

    public void MoveLayerUp(Guid id) => MoveLayerUp(Existing(id));

    public void MoveLayerUp(string id) => MoveLayerUp(Guid.Parse(id));

    public void MoveLayerDown(UILayer layer) => SwapLayerPositions(layer, _layers[_layers.IndexOf(layer) + 1]);

    public void MoveLayerDown(Guid id) => MoveLayerDown(Existing(id));

    public void MoveLayerDown(string id) => MoveLayerDown(Guid.Parse(id));

    public void SwapLayerPositions(UILayer layer1, UILayer layer2)
    {
        var (first, second) = (_layers.IndexOf(layer1), _layers.IndexOf(layer2));
        (_layers[first], _layers[second]) = (_layers[second], _layers[first]);
    }

    protected override void OnLoaded()
    {
        if (DefaultLayer is null)
            throw new FormatException($"Expected one of the layers as the default, not {_defaultLayerId}.");
    }

    private UILayer Existing(Guid id) => LayerForId(id) ?? throw new ArgumentException($"There is no layer {id}.", nameof(id));
}
