/*
 * Tests what the engine shares with the system around it: preferences on disk, the folders it
 * needs to start, web links, notifications and clocks. The headless host stands between, recording
 * opened links and shown notifications and letting a test move time by hand. Preferences are
 * checked through a second instance that reads the same file, so what is compared has been on the
 * disk.
 */
using Engine.Hosting;
using Engine.Platform;

namespace Engine.Tests.Platform;

public sealed class PlatformTests : EngineTest
{
    private string PreferencesFile => Path.Combine(Host.Folders.Data, "preferences.json");

    [Fact]
    public void Preferences_reach_the_disk_by_themselves_and_only_the_user_can_read_them()
    {
        Runtime.Preferences.SetInt("gone", 1);
        // Gives "gone" a frame of its own before it is deleted, so the deletion has to be stored
        // like any other change.
        Host.Step();
        Runtime.Preferences.SetFloat("Music_v", -7.25f);
        Runtime.Preferences.SetString("name", "Möth \"&\" Co");
        Runtime.Preferences.Delete("gone");
        Host.Run(1.1);

        var stored = new Preferences(PreferencesFile);
        // Asking for "name" as a number yields the given default, 3, because a text is stored
        // there.
        Assert.Equal((-7.25f, "Möth \"&\" Co", 3),
            (stored.GetFloat("Music_v"), stored.GetString("name"), stored.GetInt("name", 3)));
        // Keys are told apart by case: "Music_v" exists, "music_v" does not.
        Assert.False(stored.Has("gone") || stored.Has("music_v"));
        if (!OperatingSystem.IsWindows())
            Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(PreferencesFile));
    }

    [Theory]
    [InlineData("{\"token\": \"ab")]
    [InlineData("[1]")]
    public void Damaged_preferences_are_set_aside_not_written_over(string content)
    {
        File.WriteAllText(PreferencesFile, content);
        Assert.Empty(new Preferences(PreferencesFile).Keys);
        Assert.Equal(content, File.ReadAllText(PreferencesFile + ".damaged"));
    }

    [Fact]
    public void Folders_and_settings_that_cannot_be_had_end_the_start_with_a_sentence_and_leave_the_engine_stopped()
    {
        // The engine started for this test has to end first, or IsRunning would say nothing about
        // the failed starts below.
        Host.Dispose();
        var folder = Directory.CreateTempSubdirectory();
        var obstacle = Path.Combine(folder.FullName, "file");
        File.WriteAllText(obstacle, "");
        folder.CreateSubdirectory("preferences.json");

        // The first path is a file where a folder is needed; the second is a folder in which
        // "preferences.json" is itself a folder and cannot be read as a file.
        foreach (var data in new[] { obstacle, folder.FullName })
        {
            var refusal = Assert.Throws<CannotStartException>(() => new HeadlessHost(new() { UserFolder = data }));
            Assert.Contains(data, refusal.Message);
            Assert.False(Runtime.IsRunning);
        }
        folder.Delete(recursive: true);
    }

    /// <summary>
    /// The scheme decides, in upper or lower case: http and https are passed to the host, and for
    /// the rest Open returns false and the host's list stays empty.
    /// </summary>
    [Theory]
    [InlineData("https://example.org/terms?lang=de", true)]
    [InlineData("HTTP://example.org", true)]
    [InlineData("file:///etc/passwd", false)]
    [InlineData("/usr/bin/xterm", false)]
    [InlineData("javascript:alert(1)", false)]
    [InlineData("--help", false)]
    public void Only_web_addresses_are_opened(string address, bool isOpened) =>
        Assert.Equal((isOpened, isOpened), (Links.Open(address), Host.OpenedLinks.Count == 1));

    [Fact]
    public void A_notification_is_shown_when_due_unless_it_was_replaced_or_cancelled()
    {
        Runtime.Notifications.Schedule(1, "Replaced", "", TimeSpan.FromSeconds(1));
        // The same number, 1, replaces the notification that was due after one second.
        Runtime.Notifications.Schedule(1, "Late", "", TimeSpan.FromHours(1));
        Runtime.Notifications.Schedule(2, "Soon", "", TimeSpan.FromSeconds(2));
        Runtime.Notifications.Schedule(3, "Cancelled", "", TimeSpan.FromSeconds(2));
        Runtime.Notifications.Cancel(3);
        Host.Run(3);
        Assert.Equal(["Soon"], Host.ShownNotifications.Select(shown => shown.Title));
        // Brings the time to 3603 s, just past the hour at which "Late" is due.
        Host.Step(3600);
        Assert.Equal(2, Host.ShownNotifications.Count);
    }

    [Fact]
    public void Setting_the_date_back_moves_no_other_clock_and_a_long_sleep_is_one_short_frame_of_scaled_time()
    {
        var start = Time.UtcNow;
        Host.Clock.Shift(TimeSpan.FromDays(-1));
        Host.Step(3600);
        // A day back and an hour on make -23 hours by the date, while the time since the start
        // counts just the hour.
        Assert.Equal((TimeSpan.FromHours(-23), 3600d), (Time.UtcNow - start, Time.RealSinceStart));
        Assert.Equal((3600f, Time.LongestFrame), (Time.UnscaledDelta, Time.Delta));
    }
}
