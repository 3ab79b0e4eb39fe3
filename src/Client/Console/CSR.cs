namespace MORV.Client;

/// <summary>The output of the developer console. Players never see it.</summary>
public static class CSR
{
    /// <summary>The log that commands write to.</summary>
    public static readonly LogSubSystem SubSys = LogSubSystem.Create("CSR");

    /// <summary>Shows a line in the console without writing it to any log. Use it for codes, ids and tokens.</summary>
    public static void ShowWithoutLogging(string text) => CSRManager.LogReactor?.Write(new(SubSys.Name, LogLevel.Status, text));
}
