/*
 * Feeds user and character records to the client through the helpers of LinkTest and checks the
 * side effects. Several tests send a value twice, because a repeated record must neither announce
 * a change nor add to a list again.
 */
using Game.Account;
using Game.Framework;
using Game.Social;
using Game.Tests.Online.GameServer;

namespace Game.Tests.Account;

public sealed class CharacterTests : LinkTest
{
    [Fact]
    public void The_user_sets_the_language_only_when_it_changes_and_the_shard_whenever_it_has_one()
    {
        Update("user", """{"id":1,"lang":"de"}""");
        Assert.Equal(("de", null), (LanguageManager.CurrentLanguage.ToIsoString(), Platform.Shard));

        // The player's own choice differs from the record now. The next record repeats "de", which
        // is no change, so "en" has to survive while the new shard is taken over.
        LanguageManager.SetLanguage("en");
        Update("user", """{"id":1,"lang":"de","shard":"north"}""");
        Assert.Equal(("en", "north"), (LanguageManager.CurrentLanguage.ToIsoString(), Platform.Shard));
    }

    [Fact]
    public void The_mission_map_is_announced_only_when_it_changes()
    {
        var heard = Listen(Character.MissionMapChangedKey);

        // Of the three records only the step from 0 to 4 is a change.
        foreach (var map in new[] { 0, 4, 4 })
            Update("character", $$"""{"id":1,"mission_map_id":{{map}}}""");

        Assert.Single(heard);
    }

    [Fact]
    public void Rewards_for_sharing_are_kept_apart_and_once()
    {
        const string record = """
            {"id":1,"twitter_connected":true,"social_media":[{"symbol":"sharing_a"},{"symbol":"website"},{"symbol":"sharing_b"}]}
            """;
        Update("character", record);
        // The second, equal record must replace the lists and not extend them. Sharing rewards
        // come out in reverse order.
        Update("character", record);

        var me = Character.GetFirst()!;
        Assert.Equal(["website"], me.socialMediaRewards.Select(reward => reward.symbol));
        Assert.Equal(["sharing_b", "sharing_a"], me.sharingSocialMediaRewards.Select(reward => reward.symbol));
        Assert.True(TwitterService.Authorized);
    }

    [Fact]
    public void Settings_are_on_until_the_player_turns_them_off()
    {
        // Before there is a character, the static getters answer with false and an empty text.
        Assert.Equal((false, ""), (Character.CanShowTwitterSharing(), Character.GetTwitterSharingCardUri()));
        Update("character", """{"id":1,"twitter_share_active":true}""");
        var me = Character.GetFirst()!;
        Assert.True(me.playerSettingTwitterSharingActive && me.InitializeAndGetFloatingAdHapticFeedback());

        Character.SaveTwitterToPreference(false);
        Character.SaveFloatingAdHapticFeedbackToPreference(false);
        Assert.False(me.InitializeAndGetTwitterSettings() || me.InitializeAndGetFloatingAdHapticFeedback());
    }
}
