using System.Reflection;

namespace MORV.Tests;

public sealed class AppStaticsTests
{
    [Fact]
    public void No_static_state_is_left_from_one_game_to_the_next()
    {
        using (var game = new GameRig())
        {
            game.Enter(new HomePhase());
            game.Click("HomeUI/heroes", "CharacterLibraryUI/m_back", "HomeUI/mail");
            new BoardPlayer(game).Continue();
        }

        AppStatics.Reset();

        const BindingFlags STATICS = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        Assert.Empty(
            from type in typeof(HomeUI).Assembly.GetTypes()
            where !type.ContainsGenericParameters && !type.Name.StartsWith('<') // leaves out classes that the compiler has generated
            from field in type.GetFields(STATICS)
            where !field.IsInitOnly && !field.IsLiteral
            where field.GetValue(null) is Delegate or SceneObject or Component or Routine or GameSession
            select $"{type.Name}.{field.Name}");
    }
}
