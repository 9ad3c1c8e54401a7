using Game.Online.GameServer;
using Game.Serialization;

namespace Game.DevConsole;

// What the cheats that ask the game server have in common. The server refuses them all to anybody but an administrator.
public sealed partial class GameCommands
{
    private const string CheatPath = "admin/cheats/";

    /// <summary>Begins a cheat request, for the caller to complete and send. A script waits until it is answered.</summary>
    public NetMsg.Builder StandardGet(
        string action, CallbackDelegate? successCallback = null, CallbackDelegate? failureCallback = null) =>
        Awaited(NetMsg.Get(CheatPath + action), successCallback, failureCallback);

    /// <inheritdoc cref="StandardGet"/>
    public NetMsg.Builder StandardPost(
        string action, CallbackDelegate? successCallback = null, CallbackDelegate? failureCallback = null) =>
        Awaited(NetMsg.Post(CheatPath + action), successCallback, failureCallback);

    public void StandardSuccess(Response response)
    {
        Print("Request succeeded");
        AsyncCommandFinished();
    }

    public void StandardSuccessWithMessage(Response response)
    {
        var answer = new EphemeralMessageResponse();
        response.payload?.DeserializeInto(answer);
        Print($"Request successful? : {answer.success}\n\n{answer.message}");
        AsyncCommandFinished();
    }

    public void StandardFailure(Response response)
    {
        Print("Request failed:");
        Print(response.rawRequest.Text is "" ? response.rawRequest.Error ?? "" : response.rawRequest.Text);
        AsyncCommandFinished();
    }

    private static void AsyncCommandFinished() => AsyncCommandInProcess = false;

    private NetMsg.Builder Awaited(NetMsg.Builder request, CallbackDelegate? onSuccess, CallbackDelegate? onFailure)
    {
        AsyncCommandInProcess = true;
        return request.OnSuccess(Finishing(onSuccess ?? StandardSuccess)).OnError(Finishing(onFailure ?? StandardFailure));

        static CallbackDelegate Finishing(CallbackDelegate callback) => response =>
        {
            AsyncCommandFinished();
            callback(response);
        };
    }

    /// <summary>Sends a request that no script waits for, and prints how it ends unless a callback is given.</summary>
    private void Send(NetMsg.Builder request, CallbackDelegate? onSuccess = null) =>
        request.OnSuccess(onSuccess ?? StandardSuccess).OnError(StandardFailure).Send();

    /// <summary>Begins a cheat request about the current operation.</summary>
    private static NetMsg.Builder OperationCheat(string action) =>
        NetMsg.Get(CheatPath + action).Param("content_id", Operation.id);

    private sealed class EphemeralMessageResponse : ISerializable
    {
        public bool success;
        public string message = "";

        public void Serialize(IStreamSerializer s)
        {
            s.Serialize("success", ref success);
            s.Serialize("message", ref message);
        }
    }
}
