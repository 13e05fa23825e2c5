# For `gdb -x tools/gdb.py PROGRAM`: a message prints as its text, and an entity of the simulation as its components.
import re

import gdb

gdb.execute("set print pretty on")


def text_of(message):
    text = gdb.parse_and_eval(f"((google::protobuf::Message *) {message})->ShortDebugString()")
    return text["_M_dataplus"]["_M_p"].string()


class Message:
    def __init__(self, value):
        self.address = int(value.address)

    def to_string(self):
        # Before the line of a local variable has run, its memory holds arbitrary bytes.
        table = gdb.execute(f"info symbol *(long *) {self.address}", to_string=True)
        kind = re.match(r"vtable for (\S+)", table)
        return f"{kind[1]} {{ {text_of(self.address)} }}" if kind else "not made yet"


class Entity:
    def __init__(self, value):
        self.value = value

    def to_string(self):
        return f"entity {int(self.value['_creationIndex'])}"

    def children(self):
        words = self.value["_components"]["_words"]["_M_elems"]
        instances = self.value["_instances"]["_M_elems"]
        pointer = gdb.lookup_type("long").pointer()
        for index in range(instances.type.strip_typedefs().range()[1] + 1):
            if not int(words[index // 64]) >> index % 64 & 1:
                continue
            name = gdb.parse_and_eval(f"TallowSimCoreLib::Game::GameComponentsLookup::Get({index}).Name")
            message = int(instances[index].address.cast(pointer).dereference())
            yield name["_M_str"].string(length=int(name["_M_len"])), message and text_of(message) or "{}"


def is_message(kind):
    return kind.name == "google::protobuf::Message" or any(
        field.is_base_class and is_message(field.type) for field in kind.fields())


def printer_for(value):
    if value.type.code in (gdb.TYPE_CODE_REF, gdb.TYPE_CODE_RVALUE_REF):
        value = value.referenced_value()
    kind = value.type.strip_typedefs().unqualified()
    if kind.code != gdb.TYPE_CODE_STRUCT or value.address is None:
        return None
    if kind.name == "TallowSimCoreLib::Game::GameEntity":
        return Entity(value)
    return Message(value) if is_message(kind) else None


gdb.pretty_printers.append(printer_for)
