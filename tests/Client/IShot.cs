namespace MORV.Tests;

/// <summary>A screen with sample data, for <c>./test shots</c>. The picture is named like the class, without "Shot".</summary>
public interface IShot
{
    /// <summary>Opens the screen and runs frames until it looks as it should be drawn.</summary>
    void Show(GameRig game);
}
