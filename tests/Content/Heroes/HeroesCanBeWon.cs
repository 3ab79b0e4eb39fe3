namespace MORV.Tests;

/// <summary>
/// Every hero is on the roster and has a class, a faction and an element, shards that refer back to the hero and can be found somewhere,
/// and dice that fit.
/// </summary>
public sealed class HeroesCanBeWon : IContentRule
{
    public void Check(ContentLibrary content, ContentReport report)
    {
        var session = new GameSession(new AssetLoader(content), TimeProvider.System);
        var settings = session.GameSettings;
        var findSettings = content.All<FindSettings>("settings").Single();
        foreach (var hero in content.All<CombatantTemplate>("heroes"))
        {
            if (!settings.UnlockableCombatants.Contains(hero.TID))
                report.Error(settings, "m_unlockableCombatants", $"{hero.ContentPath} is missing");
            if (new[] { settings.GetCombatClassDescriptor, settings.GetFactionDescriptor, settings.GetElementDescriptor }.Any(
                pick => pick(hero.DescriptorTIDs) == 0))
                report.Error(hero, nameof(hero.m_descriptorTIDs), "a hero needs a class, a faction and an element");
            if (session.ItemFactory.GetCreator<MORVCurrencyCreator>(hero.m_associatedCurrency)
                ?.GetTemplate(session.Loader)?.AssociatedCombatant != hero.TID)
                report.Error(hero, nameof(hero.m_associatedCurrency), "there is no currency with this SKU that refers back to the hero");
            if (findSettings.GetFindInfo(hero.m_associatedCurrency) is not { AllFindLocations.Count: > 0 })
                report.Error(findSettings, "m_findInfos", $"nothing says where {hero.m_associatedCurrency} is found");

            foreach (var skill in hero.m_baseSkills.ActivatableSkills)
            {
                var template = content.Find<SkillTemplate>(skill.SkillTID);
                if (skill.SlotInfos.Any(slot => content.Find<InventoryItemTemplate>(slot.m_equipOnUnlockItemTID) is { } die
                    && !InventoryHelpers.CanEquipItemToSkill(die, template, slot)))
                    report.Error(hero, nameof(hero.m_baseSkills), $"{template?.ContentPath} comes with a die that doesn't fit it");
            }
        }
    }
}
