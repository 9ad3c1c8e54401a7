using Game.Account;

namespace Game.Ads;

/// <summary>The bills of the town's shops, in the order in which they are shown.</summary>
public sealed class Playbills : DataAsset
{
    [Authored] public List<Playbill> bills = [];

    /// <summary>The bills that replace them once the sun has come up.</summary>
    [Authored] public List<Playbill> laterBills = [];

    /// <summary>The symbol of the stage at whose end the sun comes up.</summary>
    [Authored] public string firstMorning = "";

    public static IReadOnlyList<Playbill> Hanging
    {
        get
        {
            var playbills = Runtime.Assets.Load<Playbills>("playbills");
            var hadMorning = Character.GetFirst()?.main_content?.IsPastStage(playbills.firstMorning) == true;
            return hadMorning ? playbills.laterBills : playbills.bills;
        }
    }
}

/// <summary>The advertisement of one shop. Its name leads to its three texts.</summary>
[Authored]
public sealed class Playbill
{
    public string name = "";

    /// <summary>The bundle of the shopkeeper's skeleton.</summary>
    public string keeper = "";

    /// <summary>Behind the shopkeeper.</summary>
    public Color field;

    /// <summary>The colour of the shop's name and the ornaments.</summary>
    public Color ink;

    public string Shop => LanguageManager.Get($"PlaybillShop_{name}");

    public string Headline => LanguageManager.Get($"PlaybillHeadline_{name}");

    public string SmallPrint => LanguageManager.Get($"PlaybillSmallPrint_{name}");
}
