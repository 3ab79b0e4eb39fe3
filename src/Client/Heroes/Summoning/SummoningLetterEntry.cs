namespace MORV.Client;

/// <summary>One of the summoned heroes in the row above the reveal: a sealed letter until it is their turn, and then their portrait.</summary>
public sealed class SummoningLetterEntry : Component
{
    private readonly Image m_letter = null!;
    private readonly SealingWax m_wax = null!;
    private readonly Image m_portrait = null!;
    private readonly SceneObject m_focus = null!;

    public void Initialize(MORVDisplayInfo entry)
    {
        m_wax.Initialize(entry.GetStartingRank());
        m_letter.Owner.LocalAngles = new(0, 0, Owner.SiblingIndex % 3 * 3 - 3);
        m_portrait.ApplySprite(entry.GetAssociatedCombatant()!.GetAvatarSpriteTID());
    }

    public void Show(bool isOpen, bool isInFocus)
    {
        m_letter.Owner.IsActive = !isOpen;
        m_portrait.Owner.IsActive = isOpen;
        m_focus.IsActive = isInFocus;
        m_portrait.Owner.LocalScale = new(isInFocus ? 1.25f : 1);
    }
}
