using Game.Online.GameServer;

namespace Game.Tests.Idle;

/// <summary>What the client relies on in the backend, and ordinary play does not come across.</summary>
public sealed class ContractTests : KioskGame
{
    [Fact]
    public void A_batch_of_thousands_of_fields_is_replayed_in_its_order()
    {
        GiveGlim(10_000);
        MothJar.Buy();
        KettleLamp.Buy();
        var requests = RecordCommands();
        Queue.SuppressSend(true);

        for (var round = 0; round < 200; round++)
        {
            Host.Step(3);
            MothJar.Collect(1);
            KettleLamp.Collect(1);
            MothJar.IncrementGeneratorUnit(1);
        }
        Queue.SuppressSend(false);
        Settle();

        Assert.True(Assert.Single(requests()).Split('&').Length > 2800);
        Assert.Equal(Money, Operation.ServerCurrencyAmount);
        Assert.Equal(MothJar.generatorSavedData.generatorUnit, Operation.Generators[0].Units);
    }

    [Fact]
    public void A_path_that_begins_with_a_slash_is_found()
    {
        var isAnswered = false;

        NetMsg.Post("/user/set_lang").Param("new_lang", "en").OnSuccess(_ => isAnswered = true).Send();

        Host.RunUntil(() => isAnswered);
    }

    [Fact]
    public void The_reason_for_a_refusal_reaches_the_player()
    {
        Queue.OnPurchaseGenerator(generatorId: 5, cost: 0);

        Settle();

        Assert.Contains("Generator 5 is not in your current stage.", Assert.Single(Dialogs).Text);
        Dialogs.Clear();
    }
}
