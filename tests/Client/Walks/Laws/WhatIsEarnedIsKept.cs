using Platform.Goals;
using Platform.Login;
using Platform.Mailbox;

namespace MORV.Tests;

/// <summary>
/// Whatever ends, what was reached by then is collected, waits, or lies in the mail. A letter has a day of its own on which it
/// goes, and tries are counted anew.
/// </summary>
internal sealed class WhatIsEarnedIsKept : Law
{
    /// <summary>So that a day, a week, a season and a month end.</summary>
    private static readonly int[] sm_days = [1, 1, 7, 15, 31];

    public override IEnumerable<string> Try(GameRig game, Random random)
    {
        var days = sm_days[random.Next(sm_days.Length)];

        // By the service's clock: after late answers the game's own may be days behind, so that a letter would count whose day has passed.
        var now = game.Service.Clock.UtcNow;
        var then = now.Date.AddDays(days).AddMinutes(5);
        var (owned, waiting) = Count(game, then);
        game.Advance(then - now);
        game.App.Run(10, step: 0.05f);
        game.ComesToRest(5);
        return Belongings.Loss(owned, Count(game, then).Owned) is { } loss ? [$"{days} midnights took {loss}; there waited {string.Join(", ", waiting)}"] : [];
    }

    /// <summary>The purse, the mail that is kept until then, and all that is only to be collected.</summary>
    private static (Dictionary<string, int> Owned, List<string> Waiting) Count(GameRig game, DateTime then)
    {
        var (owned, waiting) = (new Dictionary<string, int>(), new List<string>());
        game.Service.Arrange(LoginIDs.CID, call =>
        {
            // Without the changes there would be no goals.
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
                Add(Belongings.PathOf(goal.TemplateID), goal.Template!.RewardList.OfType<SKUListGoalReward>().SelectMany(reward => reward.m_skus));
            foreach (var activity in session.ActivityState.Activities.Where(activity => activity.Template is not null))
            {
                if (activity.Template!.GetUnclaimedRewards(session, activity).SelectMany(level => level.Rewards).ToList() is [_, ..] rewards)
                    Add(Belongings.PathOf(activity.TID), rewards);
            }
        });
        return (owned, waiting);
    }
}
