namespace Backend.Tests;

/// <summary>The third goal is to stay away for 180 seconds.</summary>
public sealed class RestTests : BackendTest
{
    private static readonly HeadStart Resting = new("clock_row") { Goals = "3.9" };

    [Fact]
    public async Task A_rest_goes_on_until_the_game_has_loaded()
    {
        var client = await NewPlayer(Resting);
        await client.Process("").Ok();
        Clock.Now += 175;
        await client.LogIn();
        Clock.Now += 6;

        Assert.Equal(180, await Rest(client, 181));
    }

    [Fact]
    public async Task No_second_of_play_counts_as_rest_and_none_of_rest_twice()
    {
        var client = await NewPlayer(Resting);
        for (var batch = 0; batch < 50; batch++)
        {
            await client.Process("").Ok();
            Clock.Now += 5;
        }

        Assert.Equal(0, await Rest(client, 180));
        Clock.Now += 100;
        Assert.Equal(100, await Rest(client, 1e9), tolerance: 0.01);
        Assert.Equal(100, await Rest(client, 1e9), tolerance: 0.01);
    }

    private static async Task<double> Rest(Client client, double seconds)
    {
        await client.Process(Command("forced_idle", ("amount", seconds))).Ok();
        return client.Goals[2].Number("progression");
    }
}
