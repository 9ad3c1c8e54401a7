/*
 * Copies the name and description of one collection set into two texts each time it opens.
 * OpenWith stores the set on the popup, and OnOpen reads it, so the set has to be in place by
 * then.
 */
using Game.Collection;
using Game.Ui;

namespace Game.IdleScreen;

/// <summary>Says what a collection set is called, and what its members have in common.</summary>
public sealed class DisplayCaseInfoPopup : UIPanel
{
    [Authored(Required = true)] public Text collectionNameText = null!;
    [Authored(Required = true)] public Text collectionDescriptionText = null!;

    private SetArchetype? _collectionSet;

    public static void OpenWith(SetArchetype? collectionSet) =>
        UIMgr.Current.GotoPanel<DisplayCaseInfoPopup>(popup => popup._collectionSet = collectionSet);

    public override void OnStandaloneRun() =>
        _collectionSet = new SetArchetype { name = "Night Shift", description = "Awake when nobody asked them to be." };

    protected override void OnOpen()
    {
        // OpenWith accepts null, so the check is made here: it logs the error and closes before
        // either text is touched.
        if (_collectionSet is null)
        {
            Log.Error("DisplayCaseInfoPopup has no collectionSet set", this);
            Close();
            return;
        }

        collectionNameText.Value = _collectionSet.name;
        collectionDescriptionText.Value = _collectionSet.description;
    }
}
