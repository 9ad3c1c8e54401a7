/*
 * Shows a material with two tabs and returns to the caller's screen when closed. OpenWith hands
 * over the material, the back action and the tab to start on, and OnOpen then fills the texts and
 * the list. CostumeInfoListSource gathers the matching costumes when it is constructed, so each
 * opening with a material gets a fresh list.
 */
using Game.Account;
using Game.Online.GameServer;
using Game.Ui;

namespace Game.Collection;

/// <summary>Explains one material. Its first tab lists the costumes that need it, its second where it comes from.</summary>
public sealed class CostumeMaterialPopupPanel : UIPanel
{
    [Authored(Required = true)] public Button btnCloseBg = null!;
    [Authored(Required = true)] public WebSprite materialIcon = null!;
    [Authored(Required = true)] public Text materialHeaderText = null!, materialDescription = null!;
    [Authored(Required = true)] public Toggle aliasesToggle = null!, missionsToggle = null!;
    [Authored(Required = true)] public SceneObject aliasesRoot = null!, missionsRoot = null!;
    [Authored(Required = true)] public AbstractVirtualList aliasesList = null!;

    private MaterialArchetype? _archetype;
    private Action? _backAction;
    private bool _toggleMissionsOnOpen;

    public static void OpenWith(MaterialArchetype? archetype, Action? backAction, bool showMissions) =>
        UIMgr.Current.GotoPanel<CostumeMaterialPopupPanel>(popup =>
        {
            popup._archetype = archetype;
            popup._backAction = backAction;
            popup._toggleMissionsOnOpen = showMissions;
        });

    public override void OnStandaloneRun() => _archetype = new MaterialArchetype
    {
        id = SampleMembers.Agent.Costumes.Keys.FirstOrDefault()?.unlock_cost?.materials.FirstOrDefault()?.resource_id ?? 0,
        name = "Button",
        description = "Off a coat that nobody misses.",
        icon = new("icon_button", "ui_icons_general"),
    };

    protected override void OnCreated()
    {
        base.OnCreated();
        btnCloseBg.Clicked.Add(OnCloseClicked);
        aliasesToggle.ValueChanged.Add(_ => ShowTab());
        missionsToggle.ValueChanged.Add(_ => ShowTab());
    }

    protected override void OnOpen()
    {
        if (_archetype is not null)
        {
            materialHeaderText.Value = _archetype.Name;
            materialIcon.ImageRef = _archetype.Icon;
            materialDescription.Value = _archetype.description;
            aliasesList.SetSourceAndCenterOn(new CostumeInfoListSource(_archetype), 0);
        }

        (_toggleMissionsOnOpen ? missionsToggle : aliasesToggle).IsOn = true;
        // Called outright, so that the right tab shows even if the toggle was already on and its
        // value did not change.
        ShowTab();
    }

    /// <summary>
    /// The back action is read before the panel closes, so OnClose may empty the field without
    /// losing it.
    /// </summary>
    protected override void OnCloseClicked() => CloseWith(_backAction);

    protected override void OnClose() => (_archetype, _backAction) = (null, null);

    protected override void OnExitComplete() => aliasesList.RemoveSource();

    /// <summary>
    /// The missions toggle alone decides, so exactly one of the two roots is active.
    /// </summary>
    private void ShowTab() => (aliasesRoot.ActiveSelf, missionsRoot.ActiveSelf) = (!missionsToggle.IsOn, missionsToggle.IsOn);

    /// <summary>The costumes of the player's agents whose unlock or next level needs a material.</summary>
    public sealed class CostumeInfoListSource(MaterialArchetype material) : IListSource
    {
        /// <summary>
        /// An owned costume is judged by its next level and another by its unlock price. One at its
        /// top level has no cost left and drops out, even if its earlier levels needed the
        /// material.
        /// </summary>
        private readonly List<CostumeArchetype> _costumes =
        [
            .. from agent in Character.GetFirst()!.collection
            from entry in agent.Costumes
            let cost = entry.Value is { } owned ? owned.next_level_cost : entry.Key.unlock_cost
            where cost?.RequiresMaterial(material.id) is true
            select entry.Key,
        ];

        public int Count => _costumes.Count;

        /// <summary>
        /// Ownership is looked up whenever a row is filled, while the choice of costumes stays as
        /// it was at construction.
        /// </summary>
        public void SetItem(SceneObject view, int index) =>
            view.Get<CostumeMaterialPopupListItem>()?.Set(_costumes[index], RootObjectStore.Held<Costume>(_costumes[index].id));
    }
}
