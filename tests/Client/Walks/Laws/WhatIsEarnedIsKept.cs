using Platform.Goals;
using Platform.Login;
using Platform.Mailbox;

namespace MORV.Tests;

/// <summary>
/// When a day or an event ends, everything that was earned has been collected, is still waiting, or is in the mail. Letters that expire by
/// themselves and tries, which start afresh, are exceptions.
/// </summary>
internal sealed class WhatIsEarnedIsKept : Law
{
    /// <summary>Long enough for a day, a week, a season and a month to end.</summary>
    private static readonly int[] sm_days = [1, 1, 7, 15, 31];

    public override IEnumerable<string> Try(GameRig game, Random random)
    {
        if (Belongings.AreAboutToChange(game.Session))
            return [];
        var days = sm_days[random.Next(sm_days.Length)];

        // Use the service's clock. After late responses the game's own may be days behind, so that letters would count that have already expired.
        var now = game.Service.Clock.UtcNow;
        var then = now.Date.AddDays(days).AddMinutes(5);
        var (owned, waiting) = Count(game, then);
        game.Advance(then - now);
        game.App.Run(10, step: 0.05f);
        game.ComesToRest(5);
        return Belongings.Loss(owned, Count(game, then).Owned) is { } loss ? [$"{days} midnights took {loss}; there waited {string.Join(", ", waiting)}"] : [];
    }

    /// <summary>Counts all currencies, gifts in letters that don't expire before then, and rewards that only have to be collected.</summary>
    private static (Dictionary<string, int> Owned, List<string> Waiting) Count(GameRig game, DateTime then)
    {
        var owned = new Dictionary<string, int>();
        var waiting = new List<string>();
        game.Service.Arrange(LoginIDs.CID, call =>
        {
            // The session has no goals until the call's changes exist.
            var session = call.Changes.Session;
            void Add(string? from, IEnumerable<SKUAmount> amounts)
            {
                foreach (var amount in amounts.Where(amount => !Belongings.IsTry(session, amount.ID)))
                    owned[Belongings.NameOf(session, amount.ID)] = owned.GetValueOrDefault(Belongings.NameOf(session, amount.ID)) + amount.Amount;
                if (from is not null)
                    waiting.Add(from);
            }

            Add(null, session.CurrencySaveData.CurrencyInfos.Select(info => new SKUAmount(info.ID, info.Balance)));
            foreach (var row in new Mailbox(call.Transaction, call.PlayerID).Open().Where(row => row.Expires == 0 || row.Expires > then.AddDays(1).ToUnixMS()))
                Add(null, GiftAttachmentAdapter.GetAttachedGifts(row.ToMessage(call.UtcNow)).Select(gift => new SKUAmount(gift.GiftSKU!, gift.Amount)));
            foreach (var goal in session.GoalSystem.RegisteredGoals.OfType<MORVGoalInstance>().Where(goal => goal.RewardsCollectable && goal.IsAvailable(session)))
                Add(Belongings.PathOf(goal.TemplateID), goal.Template!.RewardList.OfType<SKUListGoalReward>().SelectMany(reward => reward.SKUs));
            foreach (var activity in session.ActivityState.Activities.Where(activity => activity.Template is not null))
            {
                if (activity.Template!.GetUnclaimedRewards(session, activity).SelectMany(level => level.Rewards).ToList() is [_, ..] rewards)
                    Add(Belongings.PathOf(activity.TID), rewards);
            }
        });
        return (owned, waiting);
    }
}
