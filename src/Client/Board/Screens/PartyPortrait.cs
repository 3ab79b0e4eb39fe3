namespace MORV.Client;

/// <summary>One hero of the party, beside the board. If damage persists between fights, a bar shows the remaining health.</summary>
public sealed class PartyPortrait : Component
{
    [FromLayout] private readonly Image m_health = null!, m_healthFill = null!;

    /// <summary>Null if the place is empty.</summary>
    public string? HeroID { get; private set; }

    /// <param name="hero">Null if the place is empty.</param>
    public void Show(CombatantSaveData? hero)
    {
        HeroID = hero?.InventoryID;
        Owner.IsActive = false;
        Owner.Get<Image>().ApplySprite(hero?.GetTemplate(Session.Loader)?.Appearance?.SpriteTID ?? tid.NULL);

        var left = hero?.m_remainingHealthPerc ?? CombatantSaveData.FULL_HEALTH;
        m_health.Owner.IsActive = left >= 0;
        m_healthFill.Fill = DisplayNumbers.HealthBar(left);
        m_healthFill.Color = HealthBarUI.ColorOfHealth(left);
    }
}
