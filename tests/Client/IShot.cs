namespace MORV.Tests;

/// <summary>A screen with sample data, for <c>./test shots</c>. The picture is named like the class, without "Shot".</summary>
public interface IShot
{
    /// <summary>False: only its picture counts. What holds for every screen needn't hold for it.</summary>
    bool IsMetInPlay => true;

    /// <summary>Opens the screen and runs frames until it looks as it should be drawn.</summary>
    void Show(GameRig game);
}
