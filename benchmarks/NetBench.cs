/*
 * Times the JSON work on one large login reply, in both directions. Run serializes an account
 * built by LargeAccount, puts that text as a string into the body of a response envelope, and
 * keeps the envelope as UTF-8 bytes. Reading covers the whole way back from those bytes, while
 * writing covers the reply alone, without envelope or encoding.
 */
using System.Text;
using Vimra.Game;

namespace Vimra.Benchmarks;

/// <summary>Measures how long a large reply takes to be read, and to be written.</summary>
static class NetBench
{
    public static void Run()
    {
        var reply = new S2C_UserData { UserData = LargeAccount(), ExtraData = new P_UserExtraData() };
        // The body is JSON within a JSON string, so its quotes are escaped here, and reading takes
        // two passes: first the envelope, then its body.
        string envelope = Json.Write(new ResponsePacket { Result = "Success", Body = Json.Write(reply) });
        byte[] bytes = Encoding.UTF8.GetBytes(envelope);
        Figure.Tell(
            $"a login reply of {bytes.Length >> 10} KB read",
            Figure.Median(
                21,
                () => Json.Read<S2C_UserData>(Json.Read<ResponsePacket>(Encoding.UTF8.GetString(bytes)).Body!)
            ),
            30,
            "ms"
        );
        Figure.Tell("the same written", Figure.Median(21, () => Json.Write(reply)), 30, "ms");
    }

    /// <summary>300 ships, 2000 items and 500 boost cards.</summary>
    static P_UserData LargeAccount()
    {
        var account = new P_UserData { _id = "u1", Name = "Ada" };
        for (int i = 0; i < 300; i++)
            account.ShipList.Add(
                $"{i}",
                new P_ShipData
                {
                    RecordID = $"{i}",
                    SkillList = new() { ["1"] = 3, ["2"] = 4 },
                }
            );
        // The keys must differ, as Add throws on a duplicate; Stack runs from 0 to 1999.
        for (int i = 0; i < 2000; i++)
            account.ItemList.Add(
                $"i{i}",
                new P_ItemData
                {
                    ItemID = $"i{i}",
                    RecordID = "2101",
                    Stack = i,
                }
            );
        for (int i = 0; i < 500; i++)
            account.BoostCardList.Add($"c{i}", new P_BoostCardData { ItemID = $"c{i}", RecordID = "11" });
        return account;
    }
}
