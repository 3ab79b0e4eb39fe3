using Newtonsoft.Json.Linq;

namespace MORV.Tests;

/// <summary>A higher level, floor or league never gives less than the one before, and is never cheaper.</summary>
public sealed class HigherLevelsPayNoLess : IContentRule
{
    public void Check(ContentLibrary content, ContentReport report)
    {
        foreach (var table in content.All<TemplateObject>().Where(template => template is IProgressionCost))
        {
            var levels = JObject.Parse(content.Index.ReadText(table.ContentPath + ".json")!)["m_progressionCosts"]!.Children<JObject>();
            Climb(table, "m_progressionCosts", levels.Select(AmountsOf), mayEnd: false);
        }

        foreach (var dungeon in content.All<DungeonTemplate>())
        {
            var levels = dungeon.DifficultyLevelTIDs.Select(level => content.Find<DungeonDifficultyLevelTemplate>(level)!.m_winRewards);
            Climb(dungeon, "m_difficultyLevelTIDs", levels.OfType<SerializedRewardsProvider>().Select(level => Sum(level.m_rewards)));
        }
        foreach (var tower in content.All<TowerSettings>())
        {
            foreach (var set in tower.RewardSets)
                Climb(tower, "m_rewardSets", set.FloorRewards.Select(floor => Sum(floor.SKUs)));
        }
        foreach (var pvp in content.All<PvPSettings>())
            Climb(pvp, "m_leagueTIDs", pvp.LeagueTIDs.Select(league => Sum(content.Find<PvPLeagueTemplate>(league)!.RepeatingRewards)));

        // A reward may end if something better replaces it.
        void Climb(TemplateObject where, string field, IEnumerable<Dictionary<string, int>> steps, bool mayEnd = true)
        {
            foreach (var (index, (lower, higher)) in steps.Zip(steps.Skip(1)).Index())
            {
                foreach (var (what, amount) in lower.Where(had => higher.TryGetValue(had.Key, out var has) ? has < had.Value : !mayEnd))
                    report.Error(where, $"{field}[{index + 1}]", $"{what} falls from {amount} to {higher.GetValueOrDefault(what)}");
            }
        }
    }

    /// <summary>
    /// Returns all amounts that a level gives or costs: numbers, and pairs such as { "m_sku": …, "m_amount": … }. The reward for reaching
    /// the level isn't included.
    /// </summary>
    private static Dictionary<string, int> AmountsOf(JObject level) => level.Properties().Where(field => field.Name != "m_rewardPlayer")
        .SelectMany(field => field.Value is JArray list ? list : [field.Value], (field, value) => value switch
        {
            JObject { First: JProperty what, Last: JProperty amount } => (Name: $"{field.Name} of {what.Value}", Amount: amount.Value),
            _ => (Name: field.Name, Amount: value),
        })
        .Where(found => found.Amount.Type is JTokenType.Integer or JTokenType.Boolean).ToDictionary(found => found.Name, found => (int)found.Amount);

    private static Dictionary<string, int> Sum(IEnumerable<SKUAmount> rewards) =>
        rewards.GroupBy(reward => reward.ID).ToDictionary(same => same.Key, same => same.Sum(reward => reward.Amount));
}
