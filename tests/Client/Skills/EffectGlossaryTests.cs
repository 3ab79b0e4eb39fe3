namespace MORV.Tests;

public sealed class EffectGlossaryTests
{
    [Theory]
    [InlineData("Makes the foe Blunt, and oneself Bold.", " (Blunt: Attack -30%. Bold: Attack +30%.)")]
    [InlineData("Takes 10 initiative.", " (Initiative: Acts at 100. Loses at most 50 between turns.)")]
    [InlineData("Attack and speed +5.", " (Speed: How quickly the next turn comes round.)")]
    [InlineData("Guards the Slowest.", "")] // only whole words are recognised
    public void A_text_is_followed_by_what_its_effects_do(string text, string meanings)
    {
        using var game = new GameRig();

        Assert.Equal(text + meanings, EffectGlossary.WithExplanations(text));
    }
}
