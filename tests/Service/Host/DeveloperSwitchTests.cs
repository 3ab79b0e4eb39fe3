namespace MORV.Tests;

/// <summary>Only developers can use the developer's calls, whatever the calling game claims.</summary>
public sealed class DeveloperSwitchTests
{
    private static readonly Routes sm_all = new(developer: true), sm_players = new(developer: false);

    private static IEnumerable<(string Api, string Call)> DevelopersCalls => sm_all.Calls.Keys.Except(sm_players.Calls.Keys);

    [Fact]
    public void Calls_with_developer_names_are_marked_as_developer_calls() => Assert.DoesNotContain(
        sm_players.Calls.Keys, route => route.Call.StartsWith("CSR", StringComparison.OrdinalIgnoreCase) || route.Api == "TestCasesAPI");

    [Fact]
    public void Without_the_developer_switch_each_of_these_calls_is_rejected_and_changes_nothing()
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
