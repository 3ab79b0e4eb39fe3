using System.Collections.Concurrent;

/// <summary>Runs tasks on one worker thread, in the order in which they were added. It can only be started once.</summary>
public class TaskProcessor
{
    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(TaskProcessor));

    private readonly BlockingCollection<BackgroundTask> m_pendingTasks = [];
    private readonly ConcurrentQueue<BackgroundTask> m_completedTasks = [];
    private Thread? m_worker;

    /// <summary>Kept in a field, because it is used in every frame while the app waits for loads.</summary>
    private readonly Func<bool> m_isIdle;

    /// <summary>How many tasks the worker hasn't finished yet.</summary>
    private int m_unfinished;

    public TaskProcessor() => m_isIdle = () => Volatile.Read(ref m_unfinished) == 0;

    public bool IsActive { get; private set; }

    public virtual void Start()
    {
        App.Current.Ticked += Update;
        m_worker = new(Work) { Name = nameof(TaskProcessor), IsBackground = true };
        m_worker.Start();
        IsActive = true;
    }

    /// <summary>Queues a task. After <see cref="Stop"/>, it counts as failed at once, so that nobody waits for it.</summary>
    public void AddTask(BackgroundTask task)
    {
        task.PreProcess();
        if (m_pendingTasks.IsAddingCompleted)
        {
            task.HasFailed = true;
            task.Finish();
            return;
        }
        Interlocked.Increment(ref m_unfinished);
        m_pendingTasks.Add(task);
    }

    /// <summary>Stops the worker. Returns when all queued tasks are done.</summary>
    public virtual void Stop()
    {
        if (!IsActive)
            return;
        IsActive = false;
        m_pendingTasks.CompleteAdding();
        m_worker?.Join();
        App.Current.Ticked -= Update;
        Update();
    }

    public void Update()
    {
        if (App.Current.WaitsForLoads)
            SpinWait.SpinUntil(m_isIdle);
        while (m_completedTasks.TryDequeue(out var task))
            task.Finish();
    }

    private void Work()
    {
        foreach (var task in m_pendingTasks.GetConsumingEnumerable())
        {
            try
            {
                task.Process();
            }
            catch (Exception fault)
            {
                task.HasFailed = true;
                sm_log.Error($"{task.GetType().Name} failed", fault);
            }
            m_completedTasks.Enqueue(task);
            Interlocked.Decrement(ref m_unfinished);
        }
    }
}
