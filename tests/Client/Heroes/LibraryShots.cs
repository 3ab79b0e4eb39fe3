namespace MORV.Tests;

/// <summary>A player some way into the game, at the list of heroes.</summary>
internal class LibraryShot : IShot
{
    public virtual void Show(GameRig game)
    {
        string[] joined = ["YSK", "BRISTLECOMB", "HAREWAY", "HRODA", "SKERRY", "BODO", "URG", "BUTTON"];
        game.Arrange(call =>
        {
            call.Changes.Grant(joined.Select(hero => new SKUAmount($"ZL-MORV2-HERO-{hero}", 1)), Roster.SOURCE);
            call.Changes.Give(Roster.GOLD, 26_300);
            call.Changes.Give(call.Session.GameSettings.CombatantXPCurrencyID, 410);
            call.Changes.Give("ZL-MORV2-SHARD-SKERRY", 56);
            call.Changes.Give("ZL-MORV2-SHARD-IVO", 12);
            call.Changes.Give("ZL-MORV2-SHARD-TAM", 20);
            foreach (var (index, hero) in call.Session.Combatants.Where(hero => hero.m_unlocked).Index())
                hero.Progress.m_level = 9 - index % 4;
            call.Session.Hero("button").m_skills.ForEach(skill => skill.Progress.m_level = 9); // the highest level
        });
        game.Enter(new HomePhase());
        game.Click("HomeUI/heroes");
    }
}

/// <summary>The end of the list of heroes, for developers who have just added one.</summary>
internal sealed class NewHeroShot : LibraryShot
{
    public override void Show(GameRig game)
    {
        base.Show(game);
        var newest = game.Session.GameSettings.UnlockableCombatants[^1];
        CharacterLibraryUI.OpenUI(game.Session.Combatants.First(hero => hero.CombatantTID == newest).InventoryID);
        game.App.Run(1);
    }
}

internal class SheetShot : LibraryShot
{
    protected virtual string Hero => "captain-skerry";

    protected virtual string[] Clicks => [];

    public override void Show(GameRig game)
    {
        base.Show(game);
        CharacterLibraryUI.OpenUI(game.Session.Hero(Hero).InventoryID);
        game.App.Run(0.1f);
        game.Click(["CharacterLibraryUI/openSheet", .. Clicks]);
    }
}

internal class LockedSheetShot : SheetShot
{
    protected override string Hero => "ivo-blackcurtain";
}

/// <summary>The player has all clippings that unlock the hero.</summary>
internal class ReadyToStandUpShot : SheetShot
{
    protected override string Hero => "tam-greenglaze";
}

internal sealed class StandUpShot : ReadyToStandUpShot
{
    protected override string[] Clicks => ["CharacterLibraryUI/m_unlockButton"];
}

internal sealed class StatInfoShot : SheetShot
{
    protected override string[] Clicks => ["CharacterLibraryUI/statInfo"];
}

internal sealed class LoreShot : SheetShot
{
    protected override string[] Clicks => ["CharacterLibraryUI/loreTab"];
}

internal sealed class SkillsShot : SheetShot
{
    protected override string[] Clicks => ["CharacterLibraryUI/skillsTab"];
}

/// <summary>Skills with long names, beside as many dots as a rank can have.</summary>
internal sealed class RaisedSkillsShot : SheetShot
{
    protected override string Hero => "ossa-deepbell";

    protected override string[] Clicks => ["CharacterLibraryUI/skillsTab"];

    public override void Show(GameRig game)
    {
        TeamShot.Unlock(game, Hero);
        game.Arrange(call =>
        {
            var hero = call.Session.Hero(Hero);
            hero.Progress.SetHeroRank(HeroRankFlags_Extensions.RANK_COUNT);
            hero.m_skills.ForEach(skill => skill.Progress.m_level = 9);
        });
        base.Show(game);
    }
}

internal sealed class SkillInspectorShot : SheetShot
{
    protected override string Hero => "maud-lanternhand";

    protected override string[] Clicks => ["CharacterLibraryUI/skillsTab", "lamp-swing/info"];
}

internal sealed class SkillUpgradeShot : SheetShot
{
    protected override string Hero => "maud-lanternhand";

    protected override string[] Clicks => ["CharacterLibraryUI/skillsTab", "lamp-swing/m_upgradeButton", "SkillUpgradeUI/m_plus"];
}

/// <summary>The next levels of a skill that has too few dice slots for them. The last of them also cost blank cards.</summary>
internal sealed class SkillLacksSlotsShot : SheetShot
{
    protected override string[] Clicks =>
        ["CharacterLibraryUI/skillsTab", "boat-hook/m_upgradeButton", .. Enumerable.Repeat("SkillUpgradeUI/m_plus", 7)];
}

/// <summary>The moment after the click, when the new level floats up.</summary>
internal sealed class SkillRaisedShot : SheetShot
{
    public override void Show(GameRig game)
    {
        base.Show(game);
        game.Click("CharacterLibraryUI/skillsTab", "thats-mine/m_upgradeButton", "SkillUpgradeUI/m_plus");
        UiDriver.Click("SkillUpgradeUI/m_currencyButton");
        game.RunUntil(() => UIManager.Instance.IsOpen<FloatTextUI>(), 5);
        game.App.Run(0.3f);
    }
}

internal sealed class LevelsShot : SheetShot
{
    protected override string[] Clicks => ["CharacterLibraryUI/m_plus", "CharacterLibraryUI/m_plus"];
}

internal sealed class UnlockPassivesShot : SheetShot
{
    protected override string[] Clicks => ["CharacterLibraryUI/skillsTab", "TalentEntry/m_unlockButton"];
}

internal sealed class LacksAStarShot : SheetShot
{
    protected override string Hero => "maud-lanternhand";

    protected override string[] Clicks => ["CharacterLibraryUI/skillsTab", "slot-0-1"];
}

internal sealed class PassiveInspectorShot : SheetShot
{
    protected override string[] Clicks => ["CharacterLibraryUI/skillsTab", "TalentEntry/info"];
}

internal sealed class LockedSkillsShot : LockedSheetShot
{
    protected override string[] Clicks => ["CharacterLibraryUI/skillsTab"];
}

internal sealed class UnlockConfirmationShot : SheetShot
{
    protected override string[] Clicks => ["CharacterLibraryUI/skillsTab", "slot-0-1"];
}

internal sealed class RankUpShot : SheetShot
{
    protected override string[] Clicks => ["CharacterLibraryUI/skillsTab", "slot-0-1", "UnlockConfirmationUI/confirm"];

    public override void Show(GameRig game)
    {
        base.Show(game);
        game.App.Run(4);
    }
}
