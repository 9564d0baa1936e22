using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// The base of the services that live as long as the program: each exists once, is created by its first use and survives all
/// scene changes.
/// </summary>
public abstract class SingletonTemplate<T> : Component
    where T : SingletonTemplate<T>, new()
{
    /// <summary>The live service; found or created if there is none yet.</summary>
    public static T Instance
    {
        get
        {
            m_Instance = m_Instance.OrNull() ?? Scenes.FindAnywhere<T>();
            if (m_Instance == null)
                new Node("Singleton " + typeof(T).Name).Add<T>();
            return m_Instance!;
        }
    }

    /// <summary>Whether the service lives. For whoever is being hidden or unloaded: it creates nothing.</summary>
    public static bool CheckInstance() => m_Instance != null;

    /// <summary>The service's set-up, once.</summary>
    public virtual void Init() { }

    protected static T? m_Instance;

    protected override void OnCreated()
    {
        Scenes.Keep(Node);
        // A second one, placed by a scene, stays alive but is not the service.
        if (m_Instance != null)
            return;
        m_Instance = (T)this;
        Init();
    }
}
