using Game.Online.Platform;
using Game.Online.Platform.Payments;

namespace Game.Online.GameServer.Purchasing;

/// <summary>Why a purchase failed.</summary>
public interface PurchaseError
{
    /// <summary>What was being bought; empty if that is not known.</summary>
    string GetTitle();

    string ErrorString();
}

/// <summary>A failure on the platform or in the device's store.</summary>
public sealed record PurchaseIAPError(ErrorCode errorCode) : PurchaseError
{
    public string GetTitle() => "";

    public string ErrorString() => errorCode is { Code: PaymentErrorCodes.BILLING_ERROR, System: GameSystem.GAME_CLIENT }
        ? $"{PaymentErrorCodes.GetPaymentErrorCodeName(errorCode.Code)} in Client: {errorCode.Error}"
        : errorCode.ToString();
}

/// <summary>A failure that is only a message.</summary>
public sealed record DefaultPurchaseError(string message) : PurchaseError
{
    public string GetTitle() => "";

    public string ErrorString() => message;
}

/// <summary>The game server's refusal of a purchase for game currency, or its silence.</summary>
public sealed record PurchaseDirectError(string title, Response? response = null) : PurchaseError
{
    public string GetTitle() => title;

    public string ErrorString()
    {
        ErrorLogger.ExtractErrorFromResponse(response, out _, out var text);
        return text;
    }

    public string IsErrorType() => ErrorString();
}
