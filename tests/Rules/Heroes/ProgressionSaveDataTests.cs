namespace MORV.Tests;

public sealed class ProgressionSaveDataTests
{
    [Theory]
    [InlineData(0, 2, 7)]
    [InlineData(7, 3, 15)]
    [InlineData(4, 1, 5)] // the lowest gap is filled first
    [InlineData(7, 0, 7)] // a rank is never taken away
    [InlineData(0, 99, 511)]
    [InlineData(0, -1, 0)]
    public void A_rank_adds_the_lowest_missing_slots(int flags, int rank, int expected)
    {
        var progress = new ProgressionSaveData { m_heroRankFlags = (HeroRankFlags)flags };

        progress.SetHeroRank(rank);

        Assert.Equal(expected, (int)progress.m_heroRankFlags);
    }

    [Theory]
    [InlineData(8, 0, 2)] // the second slot counts, though the first is missing
    [InlineData(8, 1, 0)]
    [InlineData(128, 1, 3)]
    [InlineData(511, 3, 0)] // there is no fourth skill
    public void Slots_are_counted_up_to_the_highest_one(int flags, int skill, int slots) =>
        Assert.Equal(slots, new ProgressionSaveData { m_heroRankFlags = (HeroRankFlags)flags }.NumSlotsUnlocked(skill));

    [Fact]
    public void Progress_is_compared_by_level_and_then_by_stars_but_not_by_XP()
    {
        ProgressionSaveData At(int xp, int level, int stars) => new(xp, level, stars, heroRank: 0);

        Assert.True(At(0, 3, 0).CompareTo(At(0, 2, 5)) > 0);
        Assert.True(At(0, 3, 0).CompareTo(At(0, 3, 1)) < 0);
        Assert.Equal(0, At(900, 3, 1).CompareTo(At(0, 3, 1)));
    }
}
