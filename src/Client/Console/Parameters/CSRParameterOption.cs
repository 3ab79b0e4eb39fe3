using System.Reflection;

namespace MORV.Client;

/// <summary>
/// One of the values that a static member or a method gives: plain ones, or <see cref="CSRParameterValue"/>s. The method may also be a
/// routine that asks a service first; what it yields last is the list.
/// </summary>
public sealed class CSRParameterOption(Type classType, string fieldOrMethodName) : CSRParameterEnumerable
{
    private const string SERVICE_CALL = "ServiceCall_Run";
    private const BindingFlags ANY = BindingFlags.Static | BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    private readonly Type m_classType = classType;
    private readonly string m_fieldOrMethodName = fieldOrMethodName;
    private bool m_isRunning;
    private Action<string>? m_onCallback;

    /// <summary>Heroes come and go, as do letters: the nearest of an old list would be somebody else.</summary>
    public override bool NeedsRefresh => !HasValues || !AsksService;

    private bool AsksService => m_classType.FindMethod(m_fieldOrMethodName, ANY)?.ReturnType == typeof(IEnumerator);

    /// <summary>The callback comes only for a list from a service. While one is asked, another wish for it is dropped.</summary>
    public override void Refresh(Action<string>? callback)
    {
        if (!AsksService)
        {
            CacheValues(ReadSource(m_classType, m_fieldOrMethodName));
            return;
        }
        if (m_isRunning || ExecuteMethod(m_classType, m_fieldOrMethodName) is not IEnumerator routine)
            return;
        (m_onCallback, m_isRunning) = (callback, true);
        var call = new CSRParameterHelpers.ServiceCall(routine);
        Runnable.Run(call.Run(() => OnArrived(call.Result as IEnumerable)), SERVICE_CALL);
    }

    private void OnArrived(IEnumerable? values)
    {
        m_isRunning = false;
        if (!CacheValues(values))
            return;
        var callback = m_onCallback;
        m_onCallback = null;
        callback?.Invoke(m_csrCommandName);
    }
}
