namespace Game.Online.Platform.Social;

/// <summary>Sets the player's alias: the name that others find in the player's public stats.</summary>
public sealed class TagService(PlatformService platform, PlatformRequester requester)
{
    /// <summary>Sets the alias. After that, the next read of the player's public stats goes to the platform.</summary>
    public Promise<EmptyResponse> UpdateAlias(string alias) => requester
        .Request<EmptyResponse>(Method.PUT, Wire.Url($"/tag/my?alias={alias}"))
        .Then(_ => platform.Stats.GetCache("game.public.player.").Remove(platform.User.id));
}
