namespace MORV.Shared;

public sealed partial class CombatantInstance
{
    public bool CheckAugmentImmunity(AugmentTemplate template)
    {
        if (!m_immunities.Contains(template.TID) && !Overlap(template.m_descriptorTIDs, m_immunities))
            return false;
        Visual?.FloatText(Settings.m_immuneText);
        return true;
    }
}
