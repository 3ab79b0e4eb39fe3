namespace MORV.Shared;

/// <summary>The dice slots that have been bought for a hero. Each one counts as a rank.</summary>
[Flags]
public enum HeroRankFlags
{
    None = 0,
    Skill0_Slot0 = 1,
    Skill1_Slot0 = 2,
    Skill2_Slot0 = 4,
    Skill0_Slot1 = 8,
    Skill1_Slot1 = 16,
    Skill2_Slot1 = 32,
    Skill0_Slot2 = 64,
    Skill1_Slot2 = 128,
    Skill2_Slot2 = 256,
}

public static class HeroRankFlags_Extensions
{
    public const int SLOTS_PER_SKILL = 3;
    public const int RANK_COUNT = MORVConsts.MAX_NUM_SKILLS * SLOTS_PER_SKILL;

    /// <summary>Returns the index of the slot's flag, which is also its row in a rank table, or -1 if there is no such slot.</summary>
    public static int GetRankIndex(int skill, int slot) =>
        skill is >= 0 and < MORVConsts.MAX_NUM_SKILLS && slot is >= 0 and < SLOTS_PER_SKILL
            ? slot * MORVConsts.MAX_NUM_SKILLS + skill
            : MORVConsts.INVALID_INDEX;

    public static HeroRankFlags GetBitmaskForSkillSlot(this HeroRankFlags _, int skill, int slot) =>
        GetRankIndex(skill, slot) is >= 0 and var bit ? (HeroRankFlags)(1 << bit) : HeroRankFlags.None;
}
