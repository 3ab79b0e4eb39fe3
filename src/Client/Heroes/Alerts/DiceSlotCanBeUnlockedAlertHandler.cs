namespace MORV.Client;

/// <summary>
/// The alerts for dice slots that can be bought, identified by <see cref="SkillSaveData.GetSlotAlertID"/>. They are for the hero whose
/// skills were last shown.
/// </summary>
public sealed class DiceSlotCanBeUnlockedAlertHandler : MappedAlertHandlerT<string>
{
    public override string AlertName => "DiceSlotCanBeUnlocked";

    public override void Initialize() => CharacterSheetSkillsTab.OnSkillsShownForCharacter += OnSkillsShownForCharacter;

    /// <summary>Checks only the first of the costs, which is the shards.</summary>
    private static bool CanPurchaseSlot(CombatantTemplate hero, int costIndex)
    {
        var ranks = ProgressionMappingTemplate.GetCostTable(hero.m_progressionMappingTID, ProgressionType.HeroRank, Session.Loader);
        return ranks is BasicProgressionCostTemplate table
            && hero.CostsOf(table.GetCostForIndex(costIndex)) is [var first, ..] && Session.CanSpendAmount(first.ID, first.Amount);
    }

    private void OnSkillsShownForCharacter(CombatantSaveData? hero)
    {
        if (hero is null)
            return;

        DataToAlertActive.Clear();
        if (hero is not { m_unlocked: true, IsMercenary: false } || hero.GetTemplate(Session.Loader) is not { } template)
            return;

        foreach (var (index, skill) in AlertHelpers.SkillsOf(hero).Index())
        {
            for (var slot = hero.Progress.NumSlotsUnlocked(index); slot < skill.SlotInfos.Count; slot++)
            {
                if (!skill.SlotInfos[slot].IsLocked(hero) && CanPurchaseSlot(template, HeroRankFlags_Extensions.GetRankIndex(index, slot)))
                    SetAlertActive(SkillSaveData.GetSlotAlertID(skill.SkillTID, slot), true);
            }
        }
    }
}
