namespace Vimra.Game;

/// <summary>The sounds of the ships' intros in battle, by the ship's group model and the animation.</summary>
public sealed class SCNEN_SOUND_DATA_LIST : DataClassParent
{
    public Dictionary<string, Dictionary<int, int>> m_Dic = [];

    protected override void Load()
    {
        m_Dic.Clear();
        var rows = TableReader
            .Read("SceneSoundData", (SCNEN_SOUND_DATA row) => (row.ShipModel, row.ScenePrefabId))
            .Values;
        foreach (var row in rows)
            m_Dic.GetOrAdd(row.ShipModel).Add(row.ScenePrefabId, row.SoundId);
    }

    /// <summary>The sound of one intro.</summary>
    public sealed class SCNEN_SOUND_DATA
    {
        public string ShipModel = "";

        /// <summary>The animation, a row of <see cref="PLAY_DATA.resCutAnis"/>.</summary>
        public int ScenePrefabId;

        /// <summary>A row of <see cref="PLAY_DATA.dataSound"/>.</summary>
        public int SoundId;
    }
}

public partial class PLAY_DATA
{
    [Table(126)]
    public SCNEN_SOUND_DATA_LIST dataSceneSound = new();
}
