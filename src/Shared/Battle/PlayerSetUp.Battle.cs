namespace MORV.Shared;

// Draws the seed of the first battle.
public sealed partial class PlayerSetUp
{
    [Step]
    private void DrawFirstCombatSeed()
    {
        if (Session.GetCombatSeed() == 0)
            Changes.NewCombatSeed();
    }
}
