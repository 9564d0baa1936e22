using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// The objects that skills place in a battle: areas, set-up objects, and the bullets and models of these. A hidden object is
/// free.
/// </summary>
[SceneSingleton]
public sealed class ObjectManager : Component
{
    public readonly List<SkillObject> m_SkillObjList = [];
    public readonly List<SetupObject> m_SetupObjList = [];

    /// <summary>The pools of bullets, by the key of the template.</summary>
    public readonly Dictionary<string, TemplatePool<SetupObjectBullet>> m_DicBullet = [];

    /// <summary>The pools of models, by the key of the template.</summary>
    public readonly Dictionary<string, TemplatePool<SetupObjectModel>> m_DicModel = [];

    /// <summary>The player's set-up objects that can be aimed at in this frame.</summary>
    public readonly List<SetupObject> m_PlayerSetupObject = [];

    /// <summary>The enemies' set-up objects that can be aimed at in this frame.</summary>
    public readonly List<SetupObject> m_EnemySetupObject = [];

    public Node m_Tran => Node;

    public void Init()
    {
        SkillObject.m_TimeScaleCount = 0;
        skillObjects.Prewarm();
        setupObjects.Prewarm();
        StartRoutine(Prewarm());
    }

    /// <summary>A free area, still hidden. Show it before you ask for the next one.</summary>
    public SkillObject GetSkillObject() => Free(m_SkillObjList, skillObjects);

    /// <summary>A free set-up object, still hidden. Show it before you ask for the next one.</summary>
    public SetupObject GetSetupObject() => Free(m_SetupObjList, setupObjects);

    public SetupObjectBullet? GetSetupObjectBulletObject(string strKey) => BulletsOf(strKey)?.NextFree();

    public SetupObjectModel? GetSetupObjectModelObject(string strKey) => ModelsOf(strKey)?.NextFree();

    /// <summary>Updates all set-up objects. Called each frame of the battle.</summary>
    public void ObjectUpdate()
    {
        for (int i = 0; i < m_SetupObjList.Count; i++)
            if (m_SetupObjList[i].IsShown)
                Safely.Step(m_SetupObjList[i], static it => it.UpdateSetupObject());
    }

    /// <summary>Finds out anew which objects can be aimed at.</summary>
    public void ResetList()
    {
        m_PlayerSetupObject.Clear();
        m_EnemySetupObject.Clear();
        foreach (var it in m_SetupObjList)
            if (
                it.IsShown
                && it.m_ObjectStep == SetupObject.ObjectStep.Battle
                && it.m_SeupObjectData is { Is_target: true }
            )
                (it.data.is_player ? m_PlayerSetupObject : m_EnemySetupObject).Add(it);
    }

    /// <summary>Draws one of the player's set-up objects; null if it is a mine. Call it only if there are any.</summary>
    public SetupObject? GetTargetPlayerSetupObject()
    {
        var drawn = m_PlayerSetupObject[PlayManager.Dice.Whole(0, m_PlayerSetupObject.Count)];
        return drawn.m_SeupObjectData?.Func == SETUP_OBJECT_DATA_LIST.FUNCTION.MineObject ? null : drawn;
    }

    public void SetAllObjectHide()
    {
        m_PlayerSetupObject.Clear();
        m_EnemySetupObject.Clear();
        for (int i = 0; i < m_SetupObjList.Count; i++)
            if (m_SetupObjList[i].IsShown)
                m_SetupObjList[i].Hide();
        for (int i = 0; i < m_SkillObjList.Count; i++)
            if (m_SkillObjList[i].IsShown)
                m_SkillObjList[i].Hide();
    }

    // Objects that are built ahead, and join the lists above when all of those are in use.
    readonly Reserve<SkillObject> skillObjects = new(
        nameof(SkillObject),
        static _ => Make<SkillObject>("objects/SkillObject")
    );
    readonly Reserve<SetupObject> setupObjects = new(
        nameof(SetupObject),
        static _ =>
        {
            var made = Make<SetupObject>("objects/SetupObject");
            made.Init();
            return made;
        }
    );

    static Node Place => PlayManager.ins.mgrStage.m_SkillAndSetupObjectTran;

    /// <summary>
    /// Builds as many bullets and models as earlier battles have needed, while the squad still arrives, so that no fight waits
    /// for them.
    /// </summary>
    IEnumerator<Wait> Prewarm()
    {
        foreach (var row in PLAY_DATA.ins.dataSetupObject.m_Dic.Values)
        {
            yield return Wait.Frame;
            BulletsOf(row.model_bullet)?.Prewarm(least: 0);
            ModelsOf(row.model)?.Prewarm(least: 0);
        }
    }

    TemplatePool<SetupObjectBullet>? BulletsOf(string key) =>
        PoolOf(m_DicBullet, ResourceManager.PLAY_SETUP_OBJECT_BULLET_BASE_PATH, key);

    TemplatePool<SetupObjectModel>? ModelsOf(string key) =>
        PoolOf(m_DicModel, ResourceManager.PLAY_SETUP_OBJECT_MODEL_BASE_PATH, key);

    static T Free<T>(List<T> all, Reserve<T> more)
        where T : Component
    {
        foreach (var it in all)
            if (!it.Node.IsActive)
                return it;
        var made = more.Take()!;
        all.Add(made);
        return made;
    }

    static TemplatePool<T>? PoolOf<T>(Dictionary<string, TemplatePool<T>> pools, string path, string key)
        where T : FieldObject
    {
        if (pools.TryGetValue(key, out var pool))
            return pool;
        string file = ResourceManager.PathOf(path, key);
        if (!Assets.IsPlain(file) || !Template.Exists(file))
        {
            Log.Once(LogKind.Warning, $"There is no \"{file}\".");
            return null;
        }
        pools.Add(key, pool = new(file, Place, static it => it.Init()));
        return pool;
    }

    static T Make<T>(string template)
        where T : Component
    {
        var made = Template.Make<T>(template, Place);
        made.SetActive(false);
        return made;
    }
}
