namespace MORV.Tests;

/// <summary>The samples of <c>./test shots</c>, without a window: one that breaks is found before somebody wants to look at it.</summary>
public sealed class ShotTests
{
    private static readonly Dictionary<string, IShot> sm_shots = Picked.From<IShot>(typeof(Shots).Assembly).ToDictionary(Shots.NameOf);

    public static TheoryData<string> Names => [.. sm_shots.Keys];

    internal static IShot Named(string name) => sm_shots[name];

    [Theory]
    [MemberData(nameof(Names))]
    public void A_sample_opens_without_an_error(string name)
    {
        using var game = new GameRig();
        sm_shots[name].Show(game);
    }
}
