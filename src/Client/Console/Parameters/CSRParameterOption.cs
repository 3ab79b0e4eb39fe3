using System.Reflection;

namespace MORV.Client;

/// <summary>
/// One of the values that a static member or a method provides. They are plain values or <see cref="CSRParameterValue"/>s. The method may
/// also be a routine that requests them from a service. The last value that it yields is the list.
/// </summary>
public sealed class CSRParameterOption(Type classType, string fieldOrMethodName) : CSRParameterEnumerable
{
    private const string SERVICE_CALL = "ServiceCall_Run";
    private const BindingFlags ANY = BindingFlags.Static | BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    private readonly Type m_classType = classType;
    private readonly string m_fieldOrMethodName = fieldOrMethodName;
    private bool m_isRunning;
    private Action<string>? m_onCallback;

    /// <summary>
    /// Always true for local lists, because heroes and messages come and go: the closest match in an old list could be a different one.
    /// </summary>
    public override bool NeedsRefresh => !HasValues || !AsksService;

    private bool AsksService => m_classType.FindMethod(m_fieldOrMethodName, ANY)?.ReturnType == typeof(IEnumerator);

    /// <summary>The callback is only called for a list from a service. While a request is running, further calls are ignored.</summary>
    public override void Refresh(Action<string>? callback)
    {
        if (!AsksService)
        {
            CacheValues(ReadSource(m_classType, m_fieldOrMethodName));
            return;
        }
        if (m_isRunning || ExecuteMethod(m_classType, m_fieldOrMethodName) is not IEnumerator routine)
            return;
        m_onCallback = callback;
        m_isRunning = true;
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
