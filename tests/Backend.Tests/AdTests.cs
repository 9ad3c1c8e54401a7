/*
 * Checks when the offers for watching an ad open, how long each makes the player wait, and that
 * ads and errands pay no more than once. Players start at a chosen building through HeadStart, and
 * the tests move Clock to pass the waits. Claims are sent again on purpose, to tell a repeated
 * request from a second claim.
 */
namespace Backend.Tests;

public sealed class AdTests : BackendTest
{
    private const string Floating = "/idle/collect_floating_ad", Direct = "/idle/collect_ad";

    [Theory]
    [InlineData("bakehouse", false, false, false)]
    [InlineData("clock_row", true, false, false)]
    [InlineData("glasshouse", true, true, false)]
    [InlineData("observatory", true, true, true)]
    [InlineData("harbour_kiosk_again", true, true, true)]
    public async Task Each_offer_opens_with_its_building(string building, bool hasVisitor, bool hasBoost, bool hasTheRest)
    {
        var client = await NewPlayer(new HeadStart(building));
        var content = client.Content;
        // What the content shows is compared first; the statuses below then show that the backend
        // accepts just what it offered.
        Assert.Equal(
            [hasVisitor, hasBoost, hasTheRest, hasTheRest],
            [content["floating_ad"] is not null, (bool)content["boost"]!["allowed"]!,
                content["direct_reward_ad"] is not null, content["reentry_boost"] is not null]);

        // The visitor does not pay at once, so without this wait even an open offer would answer
        // 409.
        Clock.Now += 300;
        var form = Field("content_id", content.Id);
        Assert.Equal(hasVisitor ? 200 : 409, (await client.Post(Floating, form)).Status);
        Assert.Equal(hasTheRest ? 200 : 409, (await client.Post(Direct, form)).Status);
        Assert.Equal(hasBoost ? 200 : 409, (await client.Process(Command("advance_boost", ("time", Clock.Now)))).Status);
    }

    [Fact]
    public async Task An_ad_pays_once_for_each_wait_and_says_nothing_of_the_balance()
    {
        var client = await NewPlayer(new HeadStart("observatory"));
        var form = Field("content_id", client.Content.Id) + "multiplier=true&";
        var visitor = client.Content["floating_ad"]!.Int("agent_id");
        // The first wait has not passed yet; the next line moves the clock by just what the
        // content says is left.
        await client.Post(Floating, form).Refused(409);
        Clock.Now += client.Content["floating_ad"]!.Number("respawn_in");

        foreach (var (path, quantity) in new[] { (Floating, 90), (Direct, 60) })
        {
            var reply = await client.Post(path, form).Ok();
            Assert.Equal(quantity, reply.Single("rewards")[0]!.Int("quantity"));
            Assert.Null(reply.Single("idle_content")["currency_amount"]);
            // The clock has not moved since the payment, so a second one must be refused.
            await client.Post(path, form).Refused(409);
        }

        Assert.Equal(visitor, client.Content["floating_ad"]!.Int("agent_id"));
        // Refused after 590 seconds and paid after 600, so the wait ends within those last ten.
        Clock.Now += 590;
        await client.Post(Direct, form).Refused(409);
        Clock.Now += 10;
        await client.Post(Direct, form).Ok();
    }

    [Fact]
    public async Task An_errand_is_paid_once_and_only_when_it_is_done()
    {
        // Both players have the same level, so it is the building that decides whether this errand
        // exists.
        var early = await NewPlayer(new HeadStart("observatory", "odo level 4"));
        await early.Post("errands/claim", "errand=member_level&").Refused(404);

        var client = await NewPlayer(new HeadStart("great_lamp", "odo level 4"));
        // An errand that exists but is not done gives 409, while an unknown one gives 404.
        await client.Post("errands/claim", "errand=six_lamps&").Refused(409);
        await client.Post("errands/claim", "errand=nonsense&").Refused(404);

        // The fixed id makes the second post a repeat of the first, whose reply was lost, so it is
        // answered as a success. Under a new id the same claim is refused.
        client.RequestId = "first";
        await client.Post("errands/claim", "errand=member_level&", isReplyLost: true);
        var repeated = await client.Post("errands/claim", "errand=member_level&").Ok();
        client.RequestId = "second";
        await client.Post("errands/claim", "errand=member_level&").Refused(409);

        var errands = repeated.Single("errands").AsArray().ToDictionary(errand => errand!.Text("key"));
        Assert.True((bool)errands["member_level"]!["paid"]!);
        // Five lamps of six, which is why this errand was refused above.
        Assert.Equal(5, errands["six_lamps"]!.Int("progress"));
        // Three posts were sent after the refusals, and a second payment would have raised this
        // above 3.
        Assert.Equal(3, (await client.Item("currency.hard_currency"))!.Int("quantity"));
    }
}
