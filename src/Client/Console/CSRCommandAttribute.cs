namespace MORV.Client;

/// <summary>Makes a method a console command. Several attributes on one method give it several names.</summary>
[MeansImplicitUse]
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
public class CSRCommandAttribute : Attribute
{
    /// <summary>The command's name; the method's own name unless set.</summary>
    public string? m_command;

    /// <summary>One line. It may begin with the command's name and a colon.</summary>
    public string? m_description;

    public string? m_category;

    /// <summary>A page that explains the command: on the web, or one of the game's own documents.</summary>
    public string? m_docsURL;

    /// <summary>Whether the arguments are secret. If so, the typed line isn't added to the history.</summary>
    public bool m_isPrivate;

    public override string ToString() =>
        $"{base.ToString()} - Command[{m_command}], Desc[{m_description}], Category[{m_category}], URL[{m_docsURL}]";
}
