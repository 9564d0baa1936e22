using System.Numerics;
using Vimra.Engine;
using SKILLFNC_VALUE_TYPE = Vimra.Game.SKILLFUNCTION_DATA_LIST.SKILLFNC_VALUE_TYPE;

namespace Vimra.Game;

// A fan of mines.
public partial class SetupObject
{
    /// <summary>Forgets a mine that has burst or gone.</summary>
    public void RemoveMine(MineObject obj) => m_Mines.Remove(obj);

    readonly List<MineObject> m_Mines = new(16);

    // Degrees between two mines, and by how many more each is turned at most.
    const float MineStep = 45;
    const float MineSpread = 40;

    // The shortest way that a mine is thrown.
    const float ShortestThrow = 10;

    // The fan of mines is tilted by 15 degrees.
    const float SinOfTilt = 0.259f;
    const float CosOfTilt = 0.966f;

    /// <summary>Throws out the mines. This is over at once: each mine does the rest by itself.</summary>
    IEnumerable<Wait> SetMineObject()
    {
        int count = Value(SKILLFNC_VALUE_TYPE.MineCount);
        float farthest = MathF.Max(Value(SKILLFNC_VALUE_TYPE.SetupArea), ShortestThrow);
        ref var dice = ref PlayManager.Dice;
        for (int i = 0; i < count; i++)
        {
            var body = PlayManager.ins.mgrObject.GetSetupObjectModelObject(m_SeupObjectData!.model);
            if (body.OrNull()?.m_MineObject.OrNull() is not { } mine)
                break;
            float angle = float.DegreesToRadians(i * MineStep + dice.Between(0, MineSpread));
            var (sin, cos) = MathF.SinCos(angle);
            var way = Vector3.Transform(new Vector3(sin, cos * SinOfTilt, cos * CosOfTilt), tran.Rotation);
            body!.tran.Position = tran.Position + way * 2;
            body.tran.Rotation = Rotations.Look(m_Movement);
            body.SetActive(true);
            body.SetTouchable(false);
            mine.SetData(
                this,
                body.tran.LocalPosition + way * dice.Between(ShortestThrow, farthest),
                m_Skill,
                Value(SKILLFNC_VALUE_TYPE.ReactArea),
                Area,
                Value(SKILLFNC_VALUE_TYPE.MineMoveSpeed) * 0.01f,
                Seconds(SKILLFNC_VALUE_TYPE.ReactExplosionTime),
                data,
                m_SeupObjectData.End_type_value
            );
            m_Mines.Add(mine);
        }
        yield break;
    }

    void UpdateMines()
    {
        for (int i = m_Mines.Count - 1; i >= 0; i--)
            m_Mines[i].UpdateMineObject();
    }

    /// <summary>Removes the mines. Those that somebody has set off still burst.</summary>
    void ClearMines()
    {
        for (int i = m_Mines.Count - 1; i >= 0; i--)
            if (m_Mines[i].m_ObjectStep != MineObject.MineStep.Reaction)
                m_Mines[i].Hide(iseffect: true);
        m_Mines.Clear();
    }
}
