using Engine.Platform;

namespace Game.Online.GameServer;

/// <summary>
/// The reply to one request. Making it applies the body's records, and then runs what had to wait for the last of them.
/// </summary>
public sealed class Response
{
    private static readonly Queue<Action<Response>> AfterDeserializeActions = [];

    public Response(WebRequest request)
    {
        rawRequest = request;
        if (request.Bytes.Length == 0)
            return;

        StartedProcessingResponse();
        try
        {
            payload = new APIPayload(request.Bytes);
        }
        catch (Exception failure)
        {
            Fail(failure);
        }
        FinishedProcessingResponse(this);
    }

    public static bool IsProcessingResponse { get; private set; }

    public WebRequest rawRequest { get; }

    /// <summary>
    /// Whether the server may have carried out a request that has failed, because its reply was lost or could not be applied. A
    /// further try could then pay twice, so the game has to go on from the server's state, which only a restart shows.
    /// </summary>
    public bool MayBeDone
    {
        get => field || (Failure is not null && rawRequest.Method != HttpMethod.Get);
        init;
    }

    /// <summary>Whether it was refused because the account has since been opened elsewhere, where things may have changed.</summary>
    public bool IsSessionOver => rawRequest.Status == 409 && rawRequest.Text.Contains("OtherSessionError");

    /// <summary>Whether what the game shows may no longer be so, and only a restart helps.</summary>
    public bool NeedsRestart => MayBeDone || IsSessionOver;

    /// <summary>Null if the reply has no body, or one whose records could not be applied.</summary>
    public APIPayload? payload { get; }

    /// <summary>What went wrong while the reply was applied. It has been logged; the records before it stay applied.</summary>
    public Exception? Failure { get; private set; }

    /// <summary>Queues work for the moment between the last record of the current reply and the request's callback.</summary>
    /// <returns>False, and the action never runs, if no reply is being applied.</returns>
    public static bool AfterDeserialize(Action<Response> action)
    {
        if (IsProcessingResponse)
            AfterDeserializeActions.Enqueue(action);
        else
            Log.Error("Cannot enqueue action for after deserialize if not deserializing");
        return IsProcessingResponse;
    }

    public static void StartedProcessingResponse()
    {
        IsProcessingResponse = true;
        AfterDeserializeActions.Clear();
    }

    public static void FinishedProcessingResponse(Response response)
    {
        // Every action runs, whatever the ones before it do: the event buffer would wait for a skipped one for ever.
        while (AfterDeserializeActions.TryDequeue(out var action))
        {
            try
            {
                action(response);
            }
            catch (Exception failure)
            {
                response.Fail(failure);
            }
        }
        IsProcessingResponse = false;
    }

    private void Fail(Exception failure)
    {
        Log.Exception(failure);
        Failure ??= failure;
    }
}
