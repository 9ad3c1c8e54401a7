/*
 * Fills one row of a costume list. The public overloads reduce their arguments to a member, a
 * costume and an archetype, and Show draws the row from these three. An archetype without a
 * costume means a locked look, both together an owned one, and neither the member's own look. The
 * three are kept in fields for the tap.
 */
using Engine.Drawing;
using Game.Ui;

namespace Game.Collection;

/// <summary>One look of a member: its own, an owned costume, or a locked one. A tap opens the costume popup.</summary>
public sealed class CostumeListItem : Component
{
    [Authored(Required = true)] public WebSprite image = null!;
    [Authored] public Button? button;

    /// <summary>Marks the look that is worn.</summary>
    [Authored] public CanvasGroup? selectedGroup;

    [Authored] public UpgradableNotificationIcon? notificationIcon;
    [Authored(Required = true)] public SceneObject levelObj = null!;
    [Authored(Required = true)] public Text levelTxt = null!;
    [Authored(Required = true)] public RarityMaterialDisplay rarityBg = null!;
    [Authored(Required = true)] public SceneObject lockedbg = null!, lockedicon = null!;

    private ICollectionMember? _member;
    private Costume? _costume;
    private CostumeArchetype? _archetype;

    public void Set(ICollectionMember member) => Show(member, costume: null, archetype: null);

    public void Set(Agent agent) => Show(agent, costume: null, archetype: null);

    public void Set(Agent agent, Costume costume) => Show(agent, costume, costume.Archetype);

    public void Set(Agent? agent, CostumeArchetype costumeArchetype) => Show(agent, costume: null, costumeArchetype);

    /// <summary>
    /// A modifier without an agent leaves the row as it was.
    /// </summary>
    public void Set(ICostumeModifier costumeModifier)
    {
        if (costumeModifier.GetAgent is { } agent)
            Show(agent, costumeModifier.GetCostume, costumeModifier.GetCostume?.Archetype);
    }

    /// <summary>
    /// Added once, but it reads the fields at the time of the tap, so a reused row opens what it
    /// shows now.
    /// </summary>
    protected override void OnCreated() => button?.Clicked.Add(() => CostumePopupPanel.OpenWith(_member, _costume, _archetype));

    protected override void OnDisabled() => notificationIcon?.Clear();

    private void Show(ICollectionMember? member, Costume? costume, CostumeArchetype? archetype)
    {
        _member = member;
        (_costume, _archetype) = (costume, archetype);
        var look = archetype ?? member.GetArchetype();
        image.ImageRef = look?.Icon;
        rarityBg.Set(look?.Rarity ?? 0);
        levelObj.ActiveSelf = costume is not null;
        levelTxt.Value = LanguageManager.Get("LevelShort", costume?.Level ?? 0);

        var isLocked = archetype is not null && costume is null;
        lockedbg.ActiveSelf = lockedicon.ActiveSelf = isLocked;
        // 0 stands for the own look. With costume 7 worn, the row of costume 7 matches and the own
        // look does not. A locked row would also compare as 0, hence the check of isLocked.
        var worn = Math.Max(0, (member as Agent)?.EquippedCostumeId ?? 0);
        selectedGroup?.SetVisible(!isLocked && worn == (costume?.id ?? 0));
        if (archetype is null)
            notificationIcon?.Clear();
        else
            notificationIcon?.Set(archetype.id);
    }
}
