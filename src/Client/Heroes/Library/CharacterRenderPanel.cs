namespace MORV.Client;

/// <summary>A hero as a large paper figure on its foot, in the light or before the landscape of its element.</summary>
public sealed class CharacterRenderPanel : Component
{
    private readonly Image m_figure = null!;
    private readonly Image? m_landscape, m_light;

    public void Initialize(CombatantTemplate hero)
    {
        var element = hero.Element() as ElementDescriptorTemplate;
        m_figure.ApplySprite(hero.PictureTID("figure"));
        m_landscape?.ApplySprite(element?.BackgroundSpriteTID ?? 0);
        m_light?.Color = Theme.Color(element is null ? "lamp" : $"element.{element.name}") with { A = m_light.Color.A };
    }

    public void PlaySpawnAnimation() => Owner.Get<Animator>()!.SetTrigger("tSpawn");

    public void PlayRankUpAnimation() => Owner.Get<Animator>()!.SetTrigger("tRankUp");
}
