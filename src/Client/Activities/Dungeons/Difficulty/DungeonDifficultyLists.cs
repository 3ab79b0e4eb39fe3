namespace MORV.Client;

/// <summary>The levels of a hero's dungeon. The picture shows the reward.</summary>
public sealed class HeroArenaDifficultyListUI : DungeonDifficultyListUI
{
    [FromLayout] private readonly Label m_lootNameText = null!;

    public override void Initialize(DungeonTemplate template, int recommendedHeroesTID)
    {
        base.Initialize(template, recommendedHeroesTID);
        m_lootNameText.SetText(template.LootDescription);
        m_icon?.ApplySprite(template.LootSpriteTID);
    }
}

/// <summary>The levels of a boss battle.</summary>
public sealed class BossBattleDifficultyListUI : DungeonDifficultyListUI
{
    public override void Initialize(DungeonTemplate template, int recommendedHeroesTID)
    {
        base.Initialize(template, recommendedHeroesTID);
        m_icon?.ApplySprite(template.DisplaySpriteTID);
    }
}

/// <summary>The levels of a rotating dungeon, with this week's runes.</summary>
public class RotatingDungeonDifficultyListUI : DungeonDifficultyListUI
{
    [FromLayout] private readonly Label? m_lootNameText;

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

/// <summary>The levels of the armoury's dungeon. It's a different one each day, so the list changes with the day.</summary>
public sealed class ArmoryDifficultyListUI : RotatingDungeonDifficultyListUI
{
    public override void Refresh(bool recreateEntries)
    {
        if (!recreateEntries && Template is not null && Session.DungeonSettings.FindActiveArmoryDungeonTemplate(Session) is { } today
            && today != Template)
        {
            Template = today;
            recreateEntries = true;
        }
        base.Refresh(recreateEntries);
    }
}
