using System.Collections;
using Game.Online.GameServer;
using Game.Online.Resources;
using Game.Serialization;

namespace Game.Live;

/// <summary>The part of a reply that names the operation to switch to.</summary>
public sealed class ContentIdEphemeral : ISerializable
{
    public long contentId;

    /// <summary>Calls back with the operation that the reply names, once the definitions that it needs have arrived.</summary>
    /// <param name="onMissing">Called instead if the operation or any of its definitions is missing.</param>
    public static void Read(Response response, Action<Idle.Content> onFound, CallbackDelegate onMissing)
    {
        var named = new ContentIdEphemeral();
        response.payload?.DeserializeInto(named);
        ServiceManager.Resolve<CoroutineService>().StartRoutine(AwaitDefinitions());

        // Not WaitForComplete: the definitions of an operation ask for further ones as they arrive.
        IEnumerator AwaitDefinitions()
        {
            var definitions = ResourceCache.Current;
            while (definitions.IsFetching)
                yield return null;

            if (RootObjectStore.Held<Idle.Content>(named.contentId) is { HasDefinitions: true } content)
                onFound(content);
            else
                onMissing(response);
        }
    }

    public void Serialize(IStreamSerializer s) => s.Serialize("content_id", ref contentId);
}
