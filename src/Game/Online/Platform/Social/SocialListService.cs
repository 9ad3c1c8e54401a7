namespace Game.Online.Platform.Social;

/// <summary>The player's friends and blocked players. The list is fetched once, and kept until something changes it.</summary>
public sealed class SocialListService
{
    private readonly PlatformRequester _requester;
    private Promise<SocialList>? _socialList;

    public SocialListService(PlatformService platform, PlatformRequester requester)
    {
        _requester = requester;
        platform.Notification.SubscribeToHints("SOCIAL.UPDATE", _ => InvalidateCache());
    }

    /// <summary>Every caller gets the same promise until the list is dropped, also one that has failed.</summary>
    public Promise<SocialList> Get() => _socialList ?? RefreshSocialList();

    public Promise<SocialList> RefreshSocialList() => _socialList = _requester.Request<SocialList>(Method.GET, "/social/my");

    public void InvalidateCache() => _socialList = null;

    public Promise<PlayerBlockStatus> BlockPlayer(long gamerTag) => ChangeBlock(Method.POST, gamerTag);

    public Promise<PlayerBlockStatus> UnblockPlayer(long gamerTag) => ChangeBlock(Method.DELETE, gamerTag);

    /// <summary>The two are friends once each has invited the other.</summary>
    public Promise<EmptyResponse> SendFriendRequest(long gamerTag) =>
        _requester.Request<EmptyResponse>(Method.POST, Wire.Url($"/social/friend/invite?gt={gamerTag}"));

    public Promise<EmptyResponse> RemoveFriend(long gamerTag) =>
        _requester.Request<EmptyResponse>(Method.DELETE, Wire.Url($"/social/friend/{gamerTag}"));

    private Promise<PlayerBlockStatus> ChangeBlock(Method method, long gamerTag) =>
        _requester.Request<PlayerBlockStatus>(method, Wire.Url($"/social/blocked/{gamerTag}")).Then(_ => InvalidateCache());
}
