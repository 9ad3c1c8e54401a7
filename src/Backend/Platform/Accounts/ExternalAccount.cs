using Backend.Http;

namespace Backend.Platform.Accounts;

/// <summary>
/// An account at another provider. There is nobody to ask whose token it is, so the token itself is the secret: it opens
/// the one account that it was linked to.
/// </summary>
internal sealed record ExternalAccount(string Provider, string Token)
{
    private string Key => $"{Provider}:{Token}";

    public static ExternalAccount From(Form form, string providerField)
    {
        var account = new ExternalAccount(form.Text(providerField), form.Text("token"));
        return account is { Provider: "facebook" or "apple", Token.Length: > 0 }
            ? account
            : throw Refusal.Malformed("An external account needs a token and the provider \"facebook\" or \"apple\".");
    }

    public long? Holder(PlatformCall call) => call.Secrets.Find(SecretKind.External, Key)?.Account;

    public void Link(PlatformCall call)
    {
        var holder = Holder(call);
        if (holder == call.Account)
            return;
        if (holder is not null || call.Secrets.Details(SecretKind.External, call.Account).Contains(Provider))
            throw new Refusal(409, "ThirdPartyAssociationAlreadyInUseError", "One of the two accounts is already linked.");

        call.Secrets.Keep(SecretKind.External, Key, call.Account, Provider);
    }
}
