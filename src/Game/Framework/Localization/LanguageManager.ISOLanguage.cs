namespace Game.Framework;

public sealed partial class LanguageManager
{
    /// <summary>
    /// The languages by their two-letter codes. Four keep an older code, which servers and saved settings rely on:
    /// BY is Belarusian, IW Hebrew, IN Indonesian and SH Serbo-Croatian.
    /// </summary>
    public enum ISOLanguage
    {
        AF, AR, EU, BY, BG, CA, ZH, CS, DA, NL,
        EN, ET, FO, FI, FR, DE, EL, IW, HU, IS,
        IN, IT, JA, KO, LV, LT, NO, PL, PT, RO,
        RU, SH, SK, SL, ES, SV, TH, TR, UK, VI,
    }
}
