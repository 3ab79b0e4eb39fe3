namespace MORV.Tests;

/// <summary>The developer's calls are for developers, whatever the game that asks says of itself.</summary>
public sealed class DeveloperSwitchTests
{
    private static readonly Routes sm_all = new(developer: true), sm_players = new(developer: false);

    private static IEnumerable<(string Api, string Call)> DevelopersCalls => sm_all.Calls.Keys.Except(sm_players.Calls.Keys);

    [Fact]
    public void A_call_that_is_named_as_a_developers_is_one() => Assert.DoesNotContain(
        sm_players.Calls.Keys, route => route.Call.StartsWith("CSR", StringComparison.OrdinalIgnoreCase) || route.Api == "TestCasesAPI");

    [Fact]
    public void Without_the_switch_each_is_refused_and_changes_nothing()
    {
        using var rig = new ServiceRig(developer: false);
        var player = rig.NewPlayer();
        var before = rig.AllRows();
        Assert.NotEmpty(DevelopersCalls);
        foreach (var (api, call) in DevelopersCalls.Where(route => route.Api != PollsAttribute.FUNCTIONS))
            Assert.True((int)player.Send(api, call, "{}")["status"]! == WebResponseCodes.INVALID_SERVICE, $"{api}/{call} was answered");
        Assert.Equal(before, rig.AllRows());
    }
}
