using Game.Online.Resources;
using Game.Rewards;
using Game.Ui;
using Game.Ui.UISystem;
using static Game.Store.DropRateTable;

namespace Game.Store;

/// <summary>
/// The odds of a loot box. The player can step into nested tables, and closing steps back out of each in turn.
/// </summary>
public sealed class DropRatePopupPanel : UIPanel, IListSource
{
    private const float RowHeight = 130, HeightAroundRows = 204;

    [Authored(Required = true)] public Button btnCloseBg = null!;
    [Authored(Required = true)] public Text title = null!;
    [Authored(Required = true)] public Text subtitle = null!;
    [Authored(Required = true)] public AbstractVirtualList entriesList = null!;

    /// <summary>The loot box itself, which peeps out from behind its table.</summary>
    [Authored] private WebSprite? _picture = null;

    /// <summary>Shrinks to the rows of a short table.</summary>
    [Authored] private Transform? _card = null;

    private readonly Stack<BaseEntry[]> _tables = [];
    private float _tallest;

    public int Count => _tables.TryPeek(out var table) ? table.Length : 0;

    /// <summary>Fetches the table of the loot box with this symbol, and shows it.</summary>
    public static void OpenWith(string title, string symbol)
    {
        var uiMgr = UIMgr.Current;
        uiMgr.IsUILocked = true;
        uiMgr.LoadPanel<DropRatePopupPanel>();
        ResourceCache.Current.FetchBySymbol(symbol, null);
        DropRateTable.Fetch(symbol, Show, ErrorLogger.HandleErrorUnlockUI);

        void Show(DropRateTable table)
        {
            uiMgr.GotoPanel<DropRatePopupPanel>(popup =>
            {
                popup.SetTitle(ResourceCache.Current.GetCached(symbol) as LootBoxArchetype);
                popup.title.Value = title;
                popup.SetTable(table.entries);
            });
            uiMgr.IsUILocked = false;
        }
    }

    public void SetTitle(LootBoxArchetype? sourceLootBox)
    {
        if (sourceLootBox is null)
            return;

        title.Value = sourceLootBox.Name;
        _picture?.ImageRef = sourceLootBox.Icon;
    }

    /// <summary>Shows a table over the present one.</summary>
    public void SetTable(BaseEntry[] entries)
    {
        _tables.Push(entries);
        ShowTopTable();
    }

    public void SetItem(SceneObject view, int index) => _tables.Peek()[index].Populate(view.Get<DropRateListItem>()!);

    public override void OnStandaloneRun()
    {
        title.Value = "Parcel";
        _picture?.ImageRef = new ImageRef("goods_medium", "ui_icons_general");
        SetTable(
        [
            new LootEntry { chance = 1, minQuantity = 1, maxQuantity = 1 },
            new ContextualLootEntry
            {
                chance = 1, minQuantity = 12, maxQuantity = 18, category = ContextualLootCategory.Generator,
            },
            new ContextualLootEntry { chance = 0.125f, minQuantity = 5, maxQuantity = 8, rarity = 3 },
        ]);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        _tallest = _card?.Size.Y ?? 0;
        btnCloseBg.Clicked.Add(OnCloseClicked);
    }

    protected override void OnOpen() => entriesList.SetSource(this);

    protected override void OnCloseClicked()
    {
        if (_tables.Count <= 1)
        {
            Close();
            return;
        }

        _tables.Pop();
        ShowTopTable();
    }

    protected override void OnClose()
    {
        entriesList.RemoveSource();
        _tables.Clear();
    }

    private void ShowTopTable()
    {
        subtitle.Value = LanguageManager.Get(_tables.Count < 2 ? "DropRateGuarantees" : "DropRateNestedGuarantees");
        if (_card is { } card)
            card.SizeOffset = card.SizeOffset with { Y = Math.Min(_tallest, HeightAroundRows + Count * RowHeight) };
        if (IsOpen)
            entriesList.Invalidate();
    }
}
