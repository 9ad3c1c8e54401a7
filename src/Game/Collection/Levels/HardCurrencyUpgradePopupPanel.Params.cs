using Game.Ui;
using Game.Ui.UISystem;

namespace Game.Collection;

// What the popup is opened with.
public sealed partial class HardCurrencyUpgradePopupPanel
{
    public enum UPGRADE_TYPE { None, Agent, Costume, Collector, Generator }

    /// <summary>One thing that is missing, and how much of it.</summary>
    public sealed record CurrencySetParam(ImageRef? imageRef, int total);

    public sealed class HardCurrencyUpgradeParam
    {
        public UPGRADE_TYPE upgradeType;

        /// <summary>The id of the thing that gains the level.</summary>
        public long archetypeId;

        /// <summary>The picture of a generator. Members are shown by their cards.</summary>
        public ImageRef? upgradableIcon;

        public int currentLevelTxt, nextLevelTxt;

        /// <summary>What is missing. The popup shows as many as it has slots for.</summary>
        public CurrencySetParam?[] currencySets = [];

        public Agent? agent;
        public Collector? collector;
        public Costume? costume;
        public CostumeArchetype? costumeArchetype;

        /// <summary>The section of the shop to open if the hard currency is short too.</summary>
        public string currencyStoreArchetype = "hard_currency";

        /// <summary>Runs when the player confirms, before any reply.</summary>
        public Action? onConfirm;

        /// <summary>Runs when the popup closes in any other way.</summary>
        public Action? onCancel;

        public Action? onBackFromStore, onStoreOpened, onPurchaseSuccess;
    }

    /// <summary>The slot that shows one missing thing.</summary>
    [Authored]
    public sealed class CurrencySet
    {
        [Authored(Required = true)] public SceneObject root = null!;
        [Authored(Required = true)] public WebSprite image = null!;
        [Authored(Required = true)] public Text total = null!;

        public void Set(CurrencySetParam? missing)
        {
            root.ActiveSelf = missing?.imageRef is not null;
            image.ImageRef = missing?.imageRef;
            total.Value = $"{missing?.total ?? 0}";
        }
    }
}
