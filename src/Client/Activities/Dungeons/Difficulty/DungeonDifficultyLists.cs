namespace MORV.Client;

/// <summary>The levels of a hero's dungeon: its picture is what is won.</summary>
public sealed class HeroArenaDifficultyListUI : DungeonDifficultyListUI
{
    private readonly Label m_lootNameText = null!;

    public override void Initialize(DungeonTemplate template, int recommendedHeroesTID)
    {
        base.Initialize(template, recommendedHeroesTID);
        m_lootNameText.SetText(template.LootDescription);
        m_icon?.ApplySprite(template.LootSpriteTID);
    }
}

/// <summary>The strengths of a boss.</summary>
public sealed class BossBattleDifficultyListUI : DungeonDifficultyListUI
{
    public override void Initialize(DungeonTemplate template, int recommendedHeroesTID)
    {
        base.Initialize(template, recommendedHeroesTID);
        m_icon?.ApplySprite(template.DisplaySpriteTID);
    }
}

/// <summary>The levels of a rotating dungeon, with the runes that hold this week.</summary>
public class RotatingDungeonDifficultyListUI : DungeonDifficultyListUI
{
    private readonly Label? m_lootNameText;

    public override void Refresh(bool recreateEntries)
    {
        base.Refresh(recreateEntries);
        m_icon?.ApplySprite(Template?.DisplaySpriteTID ?? tid.NULL);
        m_lootNameText?.SetText(Template?.LootDescription);
    }

    protected override void OnActivated()
    {
        base.OnActivated();
        RotatingDungeonRuneManager.Instance.RegisterRuneUpdateHandler(OnActiveRuneSetUpdated);
    }

    protected override void OnDeactivated()
    {
        RotatingDungeonRuneManager.Instance.UnregisterRuneUpdateHandler(OnActiveRuneSetUpdated);
        base.OnDeactivated();
    }

    protected virtual void OnActiveRuneSetUpdated(DungeonRuneSet runeSet) => Refresh(recreateEntries: true);
}

/// <summary>The armoury keeps another dungeon for each day: when the day turns, the list goes over to the new one.</summary>
public sealed class ArmoryDifficultyListUI : RotatingDungeonDifficultyListUI
{
    public override void Refresh(bool recreateEntries)
    {
        if (!recreateEntries && Template is not null && Session.DungeonSettings.FindActiveArmoryDungeonTemplate(Session) is { } today
            && today != Template)
            (Template, recreateEntries) = (today, true);
        base.Refresh(recreateEntries);
    }
}
