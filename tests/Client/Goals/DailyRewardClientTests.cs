using Platform.DailyRewards;

namespace MORV.Tests;

public sealed class DailyRewardClientTests : IDisposable
{
    private readonly GameRig m_game = new();

    public DailyRewardClientTests() => DailyRewardClient.Instance().Initialize();

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void The_platform_has_no_daily_rewards_of_its_own()
    {
        List<object?> answers = [];
        DailyRewardClient.Instance().HasDailyReward((success, hasReward, _, _) => answers.Add((success, hasReward)));
        DailyRewardClient.Instance().GetDailyRewardSchedule((success, schedule) => answers.Add((success, schedule!.hasReward)));
        m_game.RunUntil(() => answers.Count == 2);

        Assert.Equivalent(new object[] { (true, false), (true, false) }, answers);
    }

    [Theory]
    [InlineData("""{ "status": 3, "statusMessage": "no", "chosen": [] }""", null)]
    [InlineData("""{ "status": 0 }""", "")]
    [InlineData("""{ "chosen": [5, {}, { "items": [7, { "quantity": "x" }, { "templateId": null, "quantity": 1 }] }] }""", "1 ")]
    [InlineData("""{ "chosen": [{ "items": [{ "templateId": "gone", "quantity": 4 }, { "templateId": "ZL-MORV2-BASIC-2", "quantity": 9 }] }] }""",
        "4 gone, 9 ZL-MORV2-BASIC-2 known")]
    public void Rewards_drawn_by_the_platform_are_read_as_far_as_possible(string answer, string? rewards)
    {
        m_game.Web.Answer("getDailyRewards", answer);
        (bool Success, DailyRewardClient.RewardResults? Results)? heard = null;
        DailyRewardClient.Instance().GetDailyRewards((success, results) => heard = (success, results), true, 2, false);
        m_game.RunUntil(() => heard is not null);

        var chosen = heard!.Value.Results?.chosenRewards
            .Select(reward => $"{reward.Quantity} {reward.TemplateId}{(reward.Creator is null ? "" : " known")}");
        Assert.Equal((rewards is not null, rewards), (heard.Value.Success, chosen is null ? null : string.Join(", ", chosen)));
    }
}
